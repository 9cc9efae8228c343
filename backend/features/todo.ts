import { Attendance, BatchState, findBatch, participationLog } from '../classroom.ts';
import type { Account } from '../data/accounts.ts';
import { type Module, ModuleType } from '../data/module.ts';
import { partnerById } from '../data/partners.ts';
import { skillById } from '../data/skills.ts';
import { lastOpenedOn, learnerOf, modulesOf } from '../learning.ts';
import { moduleRecord, programIdOf, sessionStart } from '../records.ts';
import { memberRoute } from '../sessions.ts';

type Pending = { module: Module; record: ReturnType<typeof moduleRecord>; lastOpened: string };

const DAY = 86_400_000;
const daysTo = (date: string) => (Date.parse(date) - Date.now()) / DAY;

/** The options of date filters, by the name that the app translates. `days` is negative in the past. */
const dueWithin: Record<string, (days: number) => boolean> = {
  'Past Due Date': (days) => days < 0,
  'Next 7 days': (days) => days >= 0 && days <= 7,
  'Next 30 days': (days) => days >= 0 && days <= 30,
  'Next 90 days': (days) => days >= 0 && days <= 90,
};
const enrolledWithin: Record<string, (days: number) => boolean> = {
  'Last 7 days': (days) => days >= -7,
  'Last 30 days': (days) => days >= -30,
  'Last 90 days': (days) => days >= -90,
};

const numbers = { 'Past Due Date': -1, 'Last 7 days': 4, 'Last 30 days': 5, 'Last 90 days': 6 };
const idOf = (name: string) =>
  ({ ...numbers, 'Next 7 days': 10, 'Next 30 days': 11, 'Next 90 days': 12 })[name];

type Choice = [id: number, name: string];

const within = (options: typeof dueWithin, date: string | null): Choice[] =>
  date
    ? Object.keys(options)
        .filter((name) => options[name](daysTo(date)))
        .map((name) => [idOf(name)!, name])
    : [];

const OWN_PROVIDER: Choice = [0, 'Nordwind Academy'];

/** The values that a module has for each filter. */
const sections: Record<string, (pending: Pending) => Choice[]> = {
  moduleProvider: ({ module }) => {
    const partner = partnerById(module.provider?.partnerId ?? 0);
    return [partner ? [partner.partnerId, partner.name] : OWN_PROVIDER];
  },
  programs: ({ module }) => {
    const skill = skillById(module.skillId);
    return [[programIdOf(skill), skill.program]];
  },
  skills: ({ module }) => [[module.skillId, skillById(module.skillId).name]],
  status: ({ record }) => (record.startedOn ? [[1, 'In progress']] : [[0, 'Not started']]),
  enrolledDate: ({ record }) => within(enrolledWithin, record.enrolledOn),
  dueDate: ({ record }) => within(dueWithin, record.moduleDueDate),
  moduleType: ({ module }) => [[module.moduleType, String(module.moduleType)]],
};

/** Whether a module is left to do. After a classroom batch, only attendees still have activities to do. */
function isOpen(me: Account, { module, record: { isComplete, batchInfo } }: Pending): boolean {
  if (isComplete || batchInfo?.batchStatus !== BatchState.COMPLETED) return !isComplete;
  const { attendance } = participationLog(me, findBatch(module, batchInfo.batchId));
  return module.activities.length > 0 && attendance === Attendance.PRESENT;
}

function pendingOf(me: Account): Pending[] {
  const { enrolments } = learnerOf(me);
  return modulesOf(me)
    .filter(({ moduleId, session }) => enrolments.has(moduleId) && !(session && session.startsIn < 0))
    .map((module) => ({ module, record: moduleRecord(module, me), lastOpened: lastOpenedOn(module, me) }))
    .filter((pending) => isOpen(me, pending));
}

function filtersFor(pending: Pending[]) {
  return Object.entries(sections).flatMap(([filterSection, read]) => {
    const found = new Map(pending.flatMap(read));
    return [...found].map(([filterValueId, filterName]) => ({ filterSection, filterValueId, filterName }));
  });
}

const last = '9999';
const LATEST = 9e15;
const sortValues: Record<string, (pending: Pending) => string> = {
  // Classes have no due date: they sort by their start.
  dueDate: ({ module: { session }, record: { moduleDueDate, batchInfo } }) =>
    moduleDueDate ||
    (session ? sessionStart(session.startsIn).toISOString() : batchInfo?.batchStartDate) ||
    last,
  enrollmentDate: ({ record }) => record.enrolledOn ?? last,
  // The most recently opened module comes first. Those that were never opened come at the end.
  recentlyAccessed: ({ lastOpened }) => String(LATEST - Date.parse(lastOpened || '2000-01-01')),
};

function sort(pending: Pending[], sortBy: string): Pending[] {
  const isDescending = sortBy.endsWith('Desc');
  const read = sortValues[sortBy.replace(/Desc$/, '')] ?? sortValues.dueDate;
  const ordered = pending.sort((first, second) => read(first).localeCompare(read(second)));
  return isDescending ? ordered.reverse() : ordered;
}

const idsIn = (text: string | null) => new Set((text ?? '').split(',').filter(Boolean).map(Number));

/** The learner's unfinished modules: searched, filtered, sorted and cut into pages. */
export const todoRoutes = [
  memberRoute('GET', '/main/api/module/getPagedToDoList', ({ query }, me) => {
    const only = query.has('forSkills') && idsIn(query.get('forSkills'));
    const without = idsIn(query.get('excludeSkills'));
    const searchText = (query.get('searchText') ?? '').trim().toLowerCase();
    const all = pendingOf(me).filter(
      ({ module }) =>
        (!only || only.has(module.skillId)) &&
        !without.has(module.skillId) &&
        module.name.toLowerCase().includes(searchText),
    );
    const isWanted = (name: string, pending: Pending) => {
      const wanted = idsIn(query.get(name));
      return wanted.size === 0 || sections[name](pending).some(([id]) => wanted.has(id));
    };
    const ofAllTypes = all.filter((pending) =>
      Object.keys(sections).every((name) => name === 'moduleType' || isWanted(name, pending)),
    );
    const chosen = ofAllTypes.filter((pending) => isWanted('moduleType', pending));
    const offset = Number(query.get('offset') ?? 0);
    const countOf = (type: number) => ofAllTypes.filter(({ module }) => module.moduleType === type).length;
    return {
      pendingModules: sort(chosen, query.get('sortBy') ?? '')
        .slice(offset, offset + Number(query.get('limit') ?? 15))
        .map(({ record }) => record),
      totalCount: all.length,
      selfPacedModuleCount: countOf(ModuleType.SELFPACED),
      liveModuleCount: countOf(ModuleType.LIVE),
      moocModuleCount: countOf(ModuleType.MOOC),
      iltModuleCount: countOf(ModuleType.CLASSROOM),
      filteredCount: chosen.length,
      filtersApplicable: filtersFor(all),
    };
  }),
];
