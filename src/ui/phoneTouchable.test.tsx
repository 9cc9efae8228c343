import { render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';
import type { PressableProps } from 'react-native';
import { expect, it, vi } from 'vitest';
import { deviceInfo, type PlatformName } from '../platform/device';
import { Touchable, type TouchableProps } from './Touchable';

vi.mock('../platform/device', () => ({ deviceInfo: { isBrowser: false } }));
vi.mock('react-native', async (load) => ({
  ...(await load<object>()),
  Pressable: ({ testID, accessible, accessibilityRole, children }: PressableProps) => (
    <div data-testid={testID} title={`${accessible} ${accessibilityRole}`}>
      {children as ReactNode}
    </div>
  ),
}));

const inner = <Touchable onPress={() => {}} />;

// VoiceOver reaches no button within an accessible view; TalkBack does.
it.each<[string, PlatformName, Partial<TouchableProps>, string]>([
  ['a card with a button', 'ios', { children: inner }, 'false button'],
  ['a card without one', 'ios', {}, 'true button'],
  ['a row that stays one control', 'ios', { children: inner, accessible: true }, 'true button'],
  ['a choice with a button', 'ios', { children: inner, accessibilityRole: 'radio' }, 'true radio'],
  ['a card with a button', 'android', { children: inner }, 'true button'],
])('%s on %s', (_, platform, props, expected) => {
  deviceInfo.platform = platform;
  render(<Touchable onPress={() => {}} testID="card" {...props} />);
  expect(screen.getByTestId('card').title).toBe(expected);
});
