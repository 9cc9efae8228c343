import { type AssessmentState, type AssessmentStore, highestLevel } from '../state/assessmentState';
import { getInfoMessage, openingMessage } from './rocketMessages';

/** Where the rocket is, and what its path shows. */
export interface RocketCourse {
  /** Right answers within a level: -1 before the first one, then 0, 1, 2 and over again. */
  step: number;
  /** In levels. */
  height: number;
  /** How much of the path is filled, in thirds of a level. */
  filledThirds: number;
  litCircles: number;
  lifeLines: number;
  message: string;
  /** How long the newest flight takes, and how long after its start the path begins to fill. */
  flightTime: number;
  fillDelay: number;
  ending: 'top' | 'out' | null;
}

const STEP_TIME = 1000;
const LAUNCH_PAUSE = 1000;

const fillUpTo = (level: number, step: number) => ({
  filledThirds: step === 2 ? 3 * level : 3 * level + step + 1,
  litCircles: level + 1,
});

const launchTo = (level: number) => ({
  flightTime: level > 1 ? level * 1000 : 2000,
  fillDelay: LAUNCH_PAUSE,
});

const levelOf = ({ currentProficiency }: AssessmentState) => Math.max(currentProficiency, 0);

export function firstCourse(state: AssessmentState): RocketCourse {
  const level = levelOf(state);
  return {
    step: -1,
    height: level,
    ...fillUpTo(level, -1),
    ...launchTo(level),
    lifeLines: state.lifeLinesAvailable,
    message: openingMessage(),
    ending: null,
  };
}

/** The course after one change in the store. */
function nextCourse(course: RocketCourse, before: AssessmentState, after: AssessmentState): RocketCourse {
  if (course.ending) return course;
  const level = levelOf(after);
  if (after.isCorrect && !before.isCorrect) {
    const step = (course.step + 1) % 3;
    const isAtTop = level === highestLevel(after.skillData) - 1 && step === 2;
    return {
      ...course,
      step,
      height: course.height + 1 / 3,
      // The path stays one step behind the rocket.
      ...fillUpTo(level, course.step),
      flightTime: STEP_TIME,
      fillDelay: 0,
      message: getInfoMessage(after, isAtTop),
      ending: isAtTop ? 'top' : null,
    };
  }
  if (after.lifeLinesAvailable < before.lifeLinesAvailable) {
    return {
      ...course,
      ...fillUpTo(level, course.step),
      ...launchTo(level),
      lifeLines: after.lifeLinesAvailable,
      message: getInfoMessage(after, false),
      ending: after.lifeLinesAvailable === 0 ? 'out' : null,
    };
  }
  const hasNoMoreQuestions =
    after.nextQuestion !== before.nextQuestion && after.nextQuestion.id === undefined;
  return hasNoMoreQuestions ? { ...course, ending: 'out' } : course;
}

/**
 * Calls `onChange` after every single change in the store. A component would miss some, because React draws
 * several changes at once.
 */
export function followStore(store: AssessmentStore, onChange: (course: RocketCourse) => void) {
  let before = store.getState();
  let course = firstCourse(before);
  return store.subscribe(() => {
    const after = store.getState();
    const next = nextCourse(course, before, after);
    before = after;
    if (next === course) return;
    course = next;
    onChange(course);
  });
}
