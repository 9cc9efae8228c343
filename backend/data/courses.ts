import { type Activity, doc, quiz, video } from './activities.ts';
import { classrooms } from './classroom.ts';
import { courseTexts } from './courseTexts.ts';
import type { Motif } from './covers.ts';
import { type Batch, LiveProvider, type Module, ModuleType } from './module.ts';
import { partners } from './partners.ts';
import { type Skill, skillById, skills } from './skills.ts';

const kinds: Record<string, number> = {
  S: ModuleType.SELFPACED,
  L: ModuleType.LIVE,
  C: ModuleType.CLASSROOM,
  O: ModuleType.MOOC,
};

// Takes the values in turn, so that every list of courses has a bit of everything.
const pick = <Value>(values: readonly Value[], number: number) => values[number % values.length];

/** Every second cover shows what kind of course it is, the others the topic. */
const motifs: Record<number, Motif> = {
  [ModuleType.SELFPACED]: 'book',
  [ModuleType.LIVE]: 'talk',
  [ModuleType.CLASSROOM]: 'people',
  [ModuleType.MOOC]: 'play',
};

const places = ['Training centre, Esbjerg', 'Harbour school, Hamburg', 'Nordwind House, Aberdeen'];
/** Modules with a theme: they begin with a video and celebrate completed activities. */
const themed = [4112];
const { CLASSIC, ZOOM, EVENT, TEAMS, MEET } = LiveProvider;
const liveProviders = [TEAMS, ZOOM, CLASSIC, CLASSIC, ZOOM, EVENT, MEET];
/** Live sessions that run today: an event of the platform, and a meeting of another provider. */
const runningToday = [1315, 4914];
const liveDays = [4, -3, 11, 0, -19, 1, 26, -8, 2, -40, 7, 16];
const dueDays = [undefined, 3, 18, undefined, -6, 45, 0, undefined, 9, -31, 28, 70, 1];

function activitiesOf(moduleId: number, name: string, about: string, notes: string[]): Activity[] {
  const first = moduleId * 100;
  const [firstNote = '', secondNote = '', thirdNote = ''] = notes;
  const read = doc(first + 1, 'The short version', pick(['pdf', 'pptx', 'docx'], moduleId), [
    [name, about],
    ['What to remember', ...notes],
    ['Your next step', 'Try one thing today.', 'Tell a colleague how it went.'],
  ]);
  const check = quiz(first + 3, 'What do you remember?', [
    [
      'Which of these did you read here?',
      [firstNote, 'It will be fine.', 'Somebody else will do it.'],
      [1],
      1,
    ],
    ['Pick everything that helps.', [secondNote, 'Hurry up.', thirdNote], [1, 3], 2],
  ]);
  const watch = video(first + 2, 'See how it is done');
  return pick([[read, check], [read, watch, check], [read, watch], [read]], moduleId);
}

const numbers: Record<string, number> = { Two: 2, Three: 3, Five: 5 };

/** A batch also names its module, since calendars show nothing else of it. It lasts as long as its sentence says. */
function batchesOf(moduleId: number, name: string, description: string): Batch[] {
  const [, count = ''] = /^(\w+) days\b/.exec(description) ?? [];
  const from = pick([6, -12, 19, 2, 33], moduleId);
  return [from, from + 21, undefined].map((startsIn, index) => {
    const place = pick(places, moduleId + index + 1);
    return {
      batchId: moduleId * 10 + index + 1,
      name: `${name}, ${place.split(', ')[1]}`,
      startsIn,
      days: numbers[count] ?? 1,
      place,
    };
  });
}

function createCourse(skill: Skill, line: string, index: number, notes: string[]): Module {
  const { skillId } = skill;
  const moduleId = skillId * 100 + 10 + index;
  const moduleType = kinds[line[0]];
  const [name, description] = line.slice(2).split(' | ');
  const number = moduleId + skillId;
  const course: Module = {
    moduleId,
    skillId,
    moduleType,
    name,
    description,
    motif: index % 2 ? motifs[moduleType] : skill.motif,
    activities: [],
    publishedDaysAgo: (moduleId * 13) % 400,
    price: pick([15, 40, 25, 0, 10, 60, 120], number),
    version: 1 + (moduleId % 4),
  };
  const related = skills.filter(
    (one) => one.dbPointer === skill.dbPointer && one.program === skill.program && one !== skill,
  );
  if (number % 4 === 0) course.otherSkills = related.slice(0, 1 + (number % 3)).map((one) => one.skillId);

  switch (moduleType) {
    case ModuleType.LIVE: {
      const provider = pick(liveProviders, number);
      const day = runningToday.includes(moduleId) ? 0 : pick(liveDays, number);
      // A class of the platform runs only while its teacher's page is open: none has begun by itself.
      const startsIn = provider === CLASSIC && day === 0 ? 1 : day;
      return { ...course, session: { startsIn, minutes: pick([60, 45, 90], number), provider } };
    }
    case ModuleType.CLASSROOM:
      return { ...course, batches: batchesOf(moduleId, name, description), ...classrooms[moduleId] };
    case ModuleType.MOOC: {
      const { partnerId, name: partner, url } = pick(partners, number);
      return { ...course, provider: { partnerId, name: partner, url } };
    }
    default:
      return {
        ...course,
        activities: activitiesOf(moduleId, name, description, notes),
        dueInDays: pick(dueDays, number),
        isDueLocked: number % 3 === 0,
        isClosed: number % 29 === 0,
        isSequence: number % 2 === 0,
        theme: themed.includes(moduleId) ? 1 : undefined,
        prerequisites: index > 0 && number % 11 === 0 ? [moduleId - 1] : undefined,
      };
  }
}

/** The broad catalogue, the same at every start; dates are counted from today. */
export const courses: Module[] = Object.entries(courseTexts).flatMap(([skillId, { notes, courses: lines }]) =>
  lines
    .trim()
    .split('\n')
    .map((line, index) => createCourse(skillById(Number(skillId)), line, index, notes)),
);
