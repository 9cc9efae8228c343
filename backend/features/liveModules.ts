import type { Account } from '../data/accounts.ts';
import { LiveProvider, type Module } from '../data/module.ts';
import { enrol, findModule, learnerOf, percentageOf } from '../learning.ts';
import { isRecorded } from '../records.ts';
import { badRequest, html, notFound, route } from '../router.ts';
import { memberRoute } from '../sessions.ts';
import { webPage } from '../web/webPage.ts';
import { classLink } from './liveClass.ts';

const { CLASSIC, EVENT } = LiveProvider;

/** Sessions of other providers take place on their own pages. */
function joinUrlOf(module: Module, me: Account): string {
  const provider = module.session?.provider ?? CLASSIC;
  return provider === CLASSIC || provider === EVENT
    ? classLink(module.moduleId, me)
    : `{origin}/web/meetings/${module.moduleId}`;
}

/** Live sessions of every provider: joining them, attendance and recordings. */
export const liveModuleRoutes = [
  memberRoute('POST', '/main/api/module/getLearnerAttendanceStatus', ({ bytes }, me) => {
    const asked: unknown = JSON.parse(bytes.toString() || 'null');
    if (!Array.isArray(asked)) throw badRequest('No modules were named.');
    return asked.map((one) => {
      const module = findModule(one?.moduleId, me);
      const share = learnerOf(me).enrolments.has(module.moduleId) ? percentageOf(module, me) : 0;
      const minutes = module.session?.minutes ?? 0;
      return { isAttended: share > 0, actualSessionDuration: Math.round((minutes * share) / 100) };
    });
  }),
  memberRoute('GET', '/main/api/module/getVadoriZezuV2BasicModuleInfo', ({ query }, me) => {
    const isRecordingAvailable = isRecorded(findModule(query.get('moduleId'), me));
    return { moduleMeta: { surveyId: 0, isRecordingAvailable }, isSurveyAnswered: false };
  }),
  memberRoute('GET', '/main/api/module/joinLiveModule/:moduleId', ({ params }, me) => {
    const module = findModule(params.moduleId, me);
    const { enrolments } = learnerOf(me);
    if (!enrolments.has(module.moduleId)) enrol(me, module, 2);
    enrolments.get(module.moduleId)!.hasJoined = true;
    return true;
  }),
  memberRoute('GET', '/main/api/module/getJoinUrlByModuleId', ({ query }, me) => ({
    liveClassUrl: joinUrlOf(findModule(query.get('moduleId'), me), me),
  })),
  memberRoute('GET', '/main/api/module/getLiveSessionUrl', ({ query }, me) => {
    const { moduleId } = findModule(query.get('moduleId'), me);
    return { presentUrl: `{origin}/web/quorbia/events/${moduleId}?participant=${me.userId}` };
  }),
  memberRoute('GET', '/main/api/liveModule/joinQuorbiaSession', ({ query }, me) => {
    const sessionId = query.get('quorbiaSessionId');
    if (!sessionId) throw notFound('This event');
    return {
      urlInfo: {
        presentUrl: `{origin}/web/quorbia/events/${encodeURIComponent(sessionId)}?participant=${me.userId}`,
      },
    };
  }),
  route('GET', '/web/meetings/:moduleId', () =>
    html(
      webPage('Meeting', '<article><p>You are in the waiting room. The host will let you in.</p></article>'),
    ),
  ),

  memberRoute('GET', '/main/api/mooc/url/:moduleId', ({ params }, me) => {
    const { moduleId, provider } = findModule(params.moduleId, me);
    if (!provider) throw badRequest('This is no course of a partner.');
    return { redirectUrl: `{origin}/web/partner-course/${moduleId}/1` };
  }),
  route('GET', '/web/partner-course/:moduleId/:page', ({ params }) => {
    const page = Number(params.page) || 1;
    const next = `<a href="/web/partner-course/${Number(params.moduleId)}/${page + 1}">Next lesson</a>`;
    return html(
      webPage(
        `Lesson ${page}`,
        `<article><p>Read, watch and try it out.</p>${page < 5 ? next : ''}</article>`,
      ),
    );
  }),
];
