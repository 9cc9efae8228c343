import type { Account } from '../data/accounts.ts';
import { itemsOf, learnerOf } from '../learning.ts';
import { ownFigures } from '../moduleFigures.ts';
import { badRequest, type Call, file, notFound, route } from '../router.ts';
import { seeded } from '../seeded.ts';
import { memberRoute } from '../sessions.ts';
import { everybodyUnder } from '../team.ts';
import { simpleWorkbook } from '../web/simpleWorkbook.ts';
import { readablePerson } from './profile.ts';

type Row = (string | number)[];

interface Export {
  fileName: string;
  content: Buffer;
  /** How many status requests it takes until the file is ready. */
  waits: number;
}

const Status = { NOT_STARTED: 1, IN_PROGRESS: 2, COMPLETED: 3 };

const exports = seeded(() => new Map<string, Export>());

function start({ body }: Call, rows: Row[]) {
  if (!/^[\w-]+\.xlsx$/.test(String(body.fileName))) throw badRequest('This is not the name of a report.');
  const exportToken = crypto.randomUUID();
  const content = simpleWorkbook(String(body.workSheetName ?? 'Report'), rows);
  exports.now.set(exportToken, { fileName: body.fileName, content, waits: 2 });
  return { exportToken, exportStatus: Status.NOT_STARTED };
}

const addressOf = (token: string, { fileName }: Export) =>
  `{origin}/assets/reports/${token}/${fileName}?signature=1`;

/** Makes a workbook of what the app has on screen and sends: columns, rows and a few lines about them. */
function exportShown({ body }: Call) {
  const { excelFields, data, summary = {}, workSheetName } = body;
  if (!Array.isArray(excelFields) || !Array.isArray(data)) throw badRequest('There is nothing to export.');
  const rows: Row[] = [
    ...Object.entries(summary).map(([label, text]): Row => [label, String(text)]),
    excelFields.map(({ fieldDisplayName }) => String(fieldDisplayName)),
    ...data.map((record) => excelFields.map(({ fieldName }) => record[fieldName] ?? '')),
  ];
  const token = crypto.randomUUID();
  const report = {
    fileName: `${String(workSheetName).replaceAll(/[^\w-]+/g, '-')}.xlsx`,
    content: simpleWorkbook(String(workSheetName), rows),
    waits: 0,
  };
  exports.now.set(token, report);
  return { fileUrl: addressOf(token, report) };
}

const dayOf = (date: string | null) => date?.slice(0, 10) ?? '';

/** A row for each module of each person below a manager. */
const modulesUnder = ({ userId }: Account): Row[] => [
  ['Learner', 'Module', 'Skill', 'Enrolled on', 'Completed on', 'Completed in per cent'],
  ...everybodyUnder(userId).flatMap((person) =>
    ownFigures(person).map(
      ({ module, skillName, enrolledOn, completedOn, completionLevel }): Row => [
        `${person.firstName} ${person.lastName}`,
        module.name,
        skillName,
        dayOf(enrolledOn),
        dayOf(completedOn),
        completionLevel,
      ],
    ),
  ),
];

const itemsIn = (person: Account): Row[] => [
  ['Content item', 'Provider', 'Completed in per cent'],
  ...itemsOf(person).map(
    ({ id, title, source }): Row => [title, source, learnerOf(person).items.get(id) ?? 0],
  ),
];

/** Reports that are ready only after a while, as those of a large organisation are. */
export const reportRoutes = [
  memberRoute('POST', '/svc/analytics/api/analytics/downloadLearnerModuleAnalytics', (call, me) =>
    start(call, modulesUnder(readablePerson(Number(call.query.get('userId')), me))),
  ),
  memberRoute('POST', '/svc/analytics-widgets/artifactByUsers/summary', (call, me) => {
    if (call.query.get('isReport') !== 'true') throw badRequest('Only reports are made here.');
    return start(call, itemsIn(readablePerson(Number(call.query.get('userId')), me)));
  }),
  memberRoute('GET', '/svc/analytics/api/analytics/getExportTokenStatus', ({ query }) => {
    const exportToken = query.get('exportToken') ?? '';
    const wanted = exports.now.get(exportToken);
    if (!wanted) throw notFound('This report');
    wanted.waits -= 1;
    if (wanted.waits > 0) return { exportToken, exportStatus: Status.IN_PROGRESS };
    return { exportToken, exportStatus: Status.COMPLETED, fileUrl: addressOf(exportToken, wanted) };
  }),
  memberRoute('POST', '/main/api/user/exportDataToExcel', exportShown),
  route('GET', '/assets/reports/:token/:name', ({ params }) => {
    const wanted = exports.now.get(params.token);
    if (!wanted) throw notFound('This report');
    return file('application/vnd.openxmlformats-officedocument.spreadsheetml.sheet', wanted.content);
  }),
];
