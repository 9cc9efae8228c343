import { render } from '@testing-library/react';
import type { ReactElement } from 'react';
import { expect, it } from 'vitest';
import { signInWith } from '../../test/signInWith';
import { ReporteeAnalyticsTopTilesView } from './analytics/ReporteeAnalyticsTopTilesView';
import { ReporteeAnalyticsUdfItem } from './analytics/ReporteeAnalyticsUdfItem';
import { ReporteeAnalyticsUserItem } from './analytics/ReporteeAnalyticsUserItem';
import { coachingFiles } from './coaching/coachingFiles';
import { OtpItem } from './ojt/OtpItem';
import { ReporteeAverageCompletionItem } from './reports/ReporteeAverageCompletionItem';
import { PersonHeading } from './reports/ReporteeList';
import { UserModuleAnalyticsItemView } from './reports/UserModuleAnalyticsItemView';

const participation = {
  registeredUserCount: null,
  activeInLast30DaysUserCount: 51,
  neverLoggedInUserCount: 3,
};

it.each<[string, ReactElement, string[]]>([
  ['user name', <PersonHeading key="1" name="Aino Aalto" userName={null} />, ['Aino Aalto']],
  [
    'trainer',
    <OtpItem key="2" verificationData={{ otp: 1234, name: 'Forklift', conductedBy: null }} />,
    ['Forklift'],
  ],
  [
    'count of registered people',
    <ReporteeAnalyticsTopTilesView
      key="3"
      averageCompletion={{}}
      participationDetails={participation}
      managerTypeId={1}
      navigation={{} as any}
    />,
    ['51', '3'],
  ],
  [
    'user name and number of modules',
    <ReporteeAnalyticsUserItem
      key="4"
      reporteeItem={{ userId: 5, userFullName: 'Lars Nygaard', userName: null, moduleCount: null } as any}
      onSelectReportee={() => undefined}
      onToggleSearch={() => undefined}
      onViewMyReportees={() => undefined}
      navigation={{} as any}
    />,
    ['Lars Nygaard'],
  ],
  [
    'number of people',
    <ReporteeAnalyticsUdfItem
      key="5"
      udfItem={{ listId: 3, fieldValue: 'North', skillCount: 4 } as any}
      onSelectUdf={() => undefined}
    />,
    ['North', '4'],
  ],
  [
    'number of learners',
    <ReporteeAverageCompletionItem
      key="6"
      module={{ moduleId: 7, moduleName: 'Hot work', moduleType: 1, averageScore: 71 } as any}
      onPress={() => undefined}
    />,
    ['Hot work', '71'],
  ],
  [
    'module type',
    <UserModuleAnalyticsItemView key="7" item={{ moduleId: 7, moduleName: 'Hot work' } as any} />,
    ['Hot work', '(-)'],
  ],
])('shows no "null" for a missing %s', (_, element, remaining) => {
  signInWith({}, { getLeaderboardConfiguration: () => null });
  const { container } = render(element);
  expect(container.textContent).not.toMatch(/null|undefined|NaN|-54|Enrolled:|\(\)| : $/);
  for (const text of remaining) expect(container.textContent).toContain(text);
});

it('lists the attachment of a coaching without its stored address', () => {
  const attachment = {
    coachingId: 1,
    attachmentUrl: null,
    consumableUrl: 'https://files.test/plan.pdf?key=1',
  };
  expect(coachingFiles([attachment as any])).toMatchObject([{ fileName: 'plan.pdf', fileExtension: 'pdf' }]);
});
