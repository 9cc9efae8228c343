import { type Account, findAccount } from '../data/accounts.ts';
import { evaluations } from '../data/evaluations.ts';
import { type View, webApps } from '../data/webApps.ts';
import { metrics, weeksOf } from '../kpis.ts';
import { html, notFound, route } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { webAppPage } from '../web/webAppPage.ts';
import { viewHtml } from '../web/webAppView.ts';
import { webPage } from '../web/webPage.ts';
import { gradeAnswers, openedAnswers } from './assignments.ts';
import { answerEvaluation } from './evaluations.ts';
import { measuredPerson } from './metrics.ts';
import { finishCheckList, ticksOf, trainingsUnder } from './ojt.ts';

// Id of the profile field that says whether somebody was onboarded, and its value for "completed".
const ONBOARDING_STATUS = 4;
const COMPLETED = 1;

/** What web apps save on the server before they notify the app, by "app/message". The app sent `context`. */
const deeds: Record<string, (context: Record<string, any>, me: Account) => void> = {
  'evaluation/standalone-survey-completed': answerEvaluation,
  'evaluation/evaluation-audience-completed': answerEvaluation,
  'ojt/OJT_COMPLETED': finishCheckList,
  'assessment-evaluation/reload_app': gradeAnswers,
  'new-journey/ONBOARDING_COMPLETED': (_, me) => {
    me.fields[ONBOARDING_STATUS] = COMPLETED;
  },
};

type Context = Record<string, any>;

/** A manager's dashboard is the same web app, without a training. */
function trainingView({ ojt, type }: Context, me: Account): View {
  if (!ojt) {
    const fields = trainingsUnder(me).map(({ name, learnerName, progress }) => ({
      kind: 'note' as const,
      label: `${learnerName}: ${name}, ${progress}%`,
    }));
    return { title: 'Training in your team', fields };
  }
  const { view } = webApps.ojt;
  const isOver = type === 'OJT_CHECK_LIST_HISTORY';
  const done = isOver ? (ojt.score ?? 100) : ojt.completionProgress;
  const points = view.fields ?? [];
  const ticks = ticksOf(ojt);
  const isTicked = (label: string, index: number) =>
    ticks ? ticks.includes(label) : (index + 1) * 100 <= done * points.length;
  return {
    title: ojt.name,
    intro: ojt.objectives,
    fields: points.map((one, index) =>
      isOver
        ? { kind: 'note', label: `${isTicked(one.label, index) ? '✓' : '–'} ${one.label}` }
        : { ...one, value: isTicked(one.label, index) },
    ),
    ...(!isOver && { send: view.send, actions: view.actions }),
  };
}

function gradingView(context: Context, me: Account): View {
  const answers = openedAnswers(context, me);
  const isOfOne = Boolean(context.userDetails);
  return {
    ...webApps['assessment-evaluation'].view,
    title: isOfOne ? answers[0]?.learnerName : answers[0]?.question,
    fields: answers.map(({ key, learnerName, question, answer, maxPoint, score }) => ({
      kind: 'points',
      name: key,
      label: isOfOne ? question : learnerName,
      quote: answer,
      most: maxPoint,
      value: score,
    })),
  };
}

/** Surveys show the same form as feedback on people, but end with another message to the app. */
function evaluationView({ evaluationName, evaluationRunId, type }: Context): View {
  const { view } = webApps.evaluation;
  const says = type === 'survey-learner-response' ? ['standalone-survey-completed'] : view.send!.says;
  const known = evaluations.find((one) => one.evaluationRunId === Number(evaluationRunId));
  const people = (known?.about ?? []).map((userName) => {
    const { firstName, lastName } = findAccount(userName)!;
    return `${firstName} ${lastName}`;
  });
  return {
    ...view,
    title: evaluationName || known?.evaluationName,
    ...(people.length > 0 && { intro: `About ${people.join(', ')}.` }),
    send: { ...view.send!, says },
  };
}

/** One person's report for their manager, with buttons to coach them if the app allows it. */
function coachingView({ pageToLoad, reportConfiguration, user }: Context, me: Account): View {
  if (pageToLoad !== 'home_coaching') return webApps.coaching.view;
  const person = measuredPerson(Number(user.userId), me);
  const { userId, firstName, lastName } = person;
  const name = `${firstName} ${lastName}`;
  const [latest] = weeksOf(person, 1);
  const reporteeInfo = {
    userId,
    name,
    kpi: latest?.metricScore,
    mappingId: latest?.metricTimeStampId,
    primaryMetricName: metrics[0].metricName,
    metricType: metrics.map(({ metricId, metricName }) => ({ metricId, metricName })),
  };
  return {
    title: name,
    fields: latest?.values.map(({ metricName, metricValue, metricUnit }) => ({
      kind: 'note' as const,
      label: `${metricName}: ${metricValue}${metricUnit}`,
    })),
    actions: reportConfiguration.coachPeople
      ? [
          [`Coach ${firstName}`, { type: 'show_coaching_view', reporteeInfo }],
          [`Earlier talks with ${firstName}`, { type: 'korval_showCoachingHistory', userId }],
        ]
      : [],
  };
}

/** Content of the web apps that depends on who opens them and for what. */
const views: Record<string, (context: Context, me: Account) => View> = {
  ojt: trainingView,
  'assessment-evaluation': gradingView,
  evaluation: evaluationView,
  coaching: coachingView,
};

function pageOf(name: string): string {
  const saved = Object.keys(deeds).map((deed) => deed.split('/'));
  return webAppPage(name, webApps[name], {
    saved: saved.filter(([app]) => app === name).map(([, type]) => type),
    isPersonal: Object.hasOwn(views, name),
  });
}

const survey = `<form id="survey">
  <label>How was it for you? <input name="answer" required></label>
  <button>Submit</button>
</form>`;

const surveyScript = `
document.getElementById('survey').onsubmit = (event) => {
  event.preventDefault();
  tellApp({ event: 'form-submit' });
};`;

/** One page stands in for every web app that the platform serves beside the app. */
export const webAppRoutes = [
  ...Object.keys(webApps).map((name) => route('GET', `/web/${name}`, () => html(pageOf(name)))),
  ...Object.entries(views).map(([name, viewOf]) =>
    memberRoute('POST', `/web/${name}/view`, ({ body }, me) => {
      const view = viewOf(body, me);
      return { title: view.title || webApps[name].title, content: viewHtml(view) };
    }),
  ),
  memberRoute('POST', '/web/:app/:type', ({ params, body }, me) => {
    const deed = deeds[`${params.app}/${params.type}`];
    if (!deed) throw notFound('This web app');
    deed(body, me);
    return true;
  }),
  route('GET', '/web/surveys/:id', () => html(webPage('Your feedback', survey, { script: surveyScript }))),
];
