import { fireEvent, render, screen } from '@testing-library/react';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { AppHelper } from '../core/AppHelper';
import { AppEvents } from '../core/events/AppEvents';
import { buildSettings } from '../platform/buildSettings';
import { AppText } from './AppText';
import { automationIdGenerator, FeatureType, PageName } from './automation';
import { Touchable, type TouchableProps } from './Touchable';
import { withAutomationId } from './withAutomationId';

const reports = vi.fn();

function press(props: Partial<TouchableProps>) {
  AppEvents.bind('crashlytics:report', reports);
  render(
    <Touchable onPress={undefined} {...props}>
      <AppText>Go on</AppText>
    </Touchable>,
  );
  fireEvent.click(screen.getByRole('button', { name: 'Go on' }));
}

afterEach(() => {
  AppEvents.unbind('crashlytics:report', reports);
  reports.mockClear();
});

describe('a press', () => {
  it('reports a failing or missing handler in a release, once', () => {
    vi.spyOn(AppHelper, 'isDevMode', 'get').mockReturnValue(false);
    const error = new Error('broken');
    press({
      onPress: () => {
        throw error;
      },
    });
    expect(reports.mock.calls).toEqual([[{ error, type: 'OnPress' }]]);
  });

  it('does nothing while disabled', () => {
    const onPress = vi.fn();
    press({ onPress, disabled: true });
    expect(onPress).not.toHaveBeenCalled();
  });
});

describe('automation ids', () => {
  const page = automationIdGenerator(FeatureType.DASHBOARD, PageName.HOME_VIEW);

  it('can be built in one call or in several', () => {
    expect(page('1705992709471', 'icon')).toBe('dashboard-home-screen-1705992709471-icon');
    expect(page('1')('icon')).toBe('dashboard-home-screen-1-icon');
    expect(page('', 'icon')).toBe('dashboard-home-screen--icon');
  });

  it('go into the test id, while screen readers say the text', () => {
    const Screen = withAutomationId(
      ({ getAutomationIdPrefix }) => (
        <Touchable onPress={() => {}} uniqueId="7" generateAutomationId={getAutomationIdPrefix}>
          <AppText>Continue</AppText>
        </Touchable>
      ),
      { featureName: FeatureType.DASHBOARD, pageName: PageName.HOME_VIEW },
    );
    render(<Screen />);
    expect(screen.getByTestId('dashboard-home-screen-7-touchable')).toBe(
      screen.getByRole('button', { name: 'Continue' }),
    );
  });

  it('become the label with the build setting AUTOMATION_LABELS', () => {
    vi.spyOn(buildSettings, 'AUTOMATION_LABELS', 'get').mockReturnValue('true');
    render(
      <Touchable onPress={() => {}} uniqueId="7" generateAutomationId={page} accessibilityLabel="Continue" />,
    );
    expect(screen.getByLabelText('dashboard-home-screen-7-touchable')).toBeTruthy();
  });
});

it('a touchable inside another one is no button within a button, and each gets only its own presses', () => {
  const presses: string[] = [];
  render(
    <Touchable onPress={() => presses.push('card')}>
      <AppText>A card</AppText>
      <Touchable onPress={() => presses.push('delete')}>
        <AppText>Delete</AppText>
      </Touchable>
    </Touchable>,
  );
  const [card, inner] = [screen.getByRole('button', { name: /A card/ }), screen.getByText('Delete')];
  expect(card.contains(inner)).toBe(false);
  fireEvent.click(inner);
  fireEvent.click(card);
  expect(presses).toEqual(['delete', 'card']);
});

it('the space bar chooses a radio button, also when its role was set as `role`', () => {
  const onPress = vi.fn();
  render(<Touchable role="radio" onPress={onPress} />);
  expect(fireEvent.keyDown(screen.getByRole('radio'), { key: ' ' })).toBe(false);
  expect(onPress).toHaveBeenCalledTimes(1);
});
