import { dayjs } from '../core/dates/dayjs';
import { isRecord, readRecords } from '../core/lib/readValues';
import { lapseTexts } from './lapseTexts';

/** A delivery defect: its counter is higher than in the report before. */
export interface Lapse {
  /** Name of the counter. */
  key: string;
  value: number | string;
  title: string;
  description: string;
  dateAndTimeOfLapse: number;
  /** Midnight at the start of that day, in milliseconds. */
  dateOfLapse: number;
  date: string;
  dateWithTime: string;
  deliveryStationCode: string;
  dateWithType: string;
}

interface LapseDay {
  /** The `dateOfLapse` of these lapses, as text. */
  title: string;
  data: Lapse[];
}

const noCounters = ['delivery_station_code', 'dsr', 'rep_date'];

function readReport({ fileName, rowData }: Record<string, any>) {
  const [date, time] = String(fileName ?? '').split('_');
  const moment = dayjs(`${date}${time}`, 'YYYYMMDDHHmmss', true);
  if (!moment.isValid()) return [];
  const counters: Record<string, any> = isRecord(rowData) ? rowData : {};
  return [
    {
      counters,
      facts: {
        dateAndTimeOfLapse: moment.valueOf(),
        dateOfLapse: moment.startOf('day').valueOf(),
        date,
        dateWithTime: `${date}_${time}`,
        deliveryStationCode: counters.delivery_station_code,
      },
    },
  ];
}

/** Lapses by day, the days in the order in which they were found. `stopAtFirst` returns one lapse only. */
export function getLapseData(reply: { data?: unknown } | null | undefined, stopAtFirst = false): LapseDay[] {
  const reports = readRecords(reply?.data)
    .flatMap(readReport)
    .sort((one, other) => other.facts.dateAndTimeOfLapse - one.facts.dateAndTimeOfLapse);
  const days = new Map<number, Lapse[]>();
  const toDays = () => [...days].map(([day, data]) => ({ title: String(day), data }));

  for (const key of Object.keys(reports[0]?.counters ?? {})) {
    if (noCounters.includes(key)) continue;
    for (const [index, { counters, facts }] of reports.slice(0, -1).entries()) {
      const before = Number.parseInt(reports[index + 1].counters[key], 10);
      if (!(Number.parseInt(counters[key], 10) > before)) continue;
      const { title, description } = lapseTexts[key] ?? { title: '', description: '' };
      const dateWithType = `${facts.dateWithTime}_${key}`;
      const lapse = { key, value: counters[key], title, description, ...facts, dateWithType };
      days.set(facts.dateOfLapse, [...(days.get(facts.dateOfLapse) ?? []), lapse]);
      if (stopAtFirst) return toDays();
    }
  }
  return toDays();
}
