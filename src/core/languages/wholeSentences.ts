type Texts = Record<string, unknown>;

/** Sentences that older language files have only in parts, and how the parts are put together. */
const sentences: Record<string, string> = {
  'activity.yourScoreIn': '{common.yourText} (%unit%) {metrics.score}',
  'adaptiveJourney.journeyDone':
    '{adaptiveJourney.congratulationsText} %name%! {journey.personalizedJourneyCompletionText}',
  'classroom.moduleNameLabel': '{term_classroom_module_1} {filter.name} :',
  'coach.coachingOf': "%name%'s {coach.performanceCoaching}",
  'common.confirmQuestion': '{common.confirm}?',
  'common.enrolledCount': '%count% {common.enrolledText}',
  'journey.enrollQuestion': '{journey.enrollConfirmationDesc} %name%?',
  'journey.enrollQuestionTitle': '{journey.enrollConfirmationTitle}?',
  'journey.finishPoint': '%count%{leaderBoard.pointShort}',
  'journey.finishPoints': '%count%{leaderBoard.pointsShort}',
  'journey.unEnrollQuestion': '{journey.unEnrollConfirmationDesc} "%name%" {term_journey_1}?',
  'module.pendingResponse': '{common.pending} {buzz.responseText}',
  'module.viewText': '{buzz.viewText}',
  'mySkills.levelWithNumber': '{mySkills.levelText} %level%',
  'peopleAnalytics.resultOfAssessments': '%result% {peopleAnalytics.assessmentsShort}',
};
const PART = /{(\w+\.\w+)}/g;

function textAt(texts: Texts, path: string): string | undefined {
  const [group, key] = path.split('.');
  const text = (texts[group] as Texts | null | undefined)?.[key];
  return typeof text === 'string' ? text.trim() : undefined;
}

/** Adds the sentences that a language file has only in parts: otherwise they would be shown in English. */
export function withWholeSentences(texts: Texts): Texts {
  const whole = { ...texts };
  for (const [path, pattern] of Object.entries(sentences)) {
    const parts = [...pattern.matchAll(PART)].map(([, part]) => textAt(texts, part));
    if (textAt(texts, path) !== undefined || parts.includes(undefined)) continue;
    const [group, key] = path.split('.');
    const others = whole[group];
    whole[group] = {
      ...(typeof others === 'object' && others),
      [key]: pattern.replace(PART, (_, part) => textAt(texts, part) ?? ''),
    };
  }
  return whole;
}
