import { render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import type { CalendarEntry } from './CalendarEntry';
import { addMonths, dayKey, monthOf } from './days';
import { LearnerModulesCalendarView } from './LearnerModulesCalendarView';

vi.mock('./DayRows', () => ({ DayRows: () => <p>the modules</p> }));

const nextMonth = addMonths(monthOf(), 1);

it.each([
  ['shows a month to which the list was turned', `${nextMonth}-01`, `${nextMonth}-09`, true],
  [
    'shows that there is nothing today',
    dayKey(),
    `${monthOf()}-${dayKey().endsWith('09') ? 10 : '09'}`,
    false,
  ],
])('%s', (_, date, dayOfEntry, hasRows) => {
  signInWith({});
  render(
    <LearnerModulesCalendarView
      modules={new Map([[dayOfEntry, [{ moduleId: 1, moduleDate: new Date() } as CalendarEntry]]])}
      date={date}
      onDateChange={vi.fn()}
      navigation={fakeNavigation()}
    />,
  );
  expect(screen.queryByText('the modules') !== null).toBe(hasRows);
});
