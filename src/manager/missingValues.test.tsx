import { render } from '@testing-library/react';
import type { ReactElement } from 'react';
import { expect, it } from 'vitest';
import { signInWith } from '../../test/signInWith';
import { ReporteeAnalyticsTopTilesView } from './analytics/ReporteeAnalyticsTopTilesView';
import { OtpItem } from './ojt/OtpItem';
import { PersonHeading } from './reports/ReporteeList';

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
])('shows no "null" for a missing %s', (_, element, remaining) => {
  signInWith({});
  const { container } = render(element);
  expect(container.textContent).not.toMatch(/null|undefined|NaN|-54|\(\)| : $/);
  for (const text of remaining) expect(container.textContent).toContain(text);
});
