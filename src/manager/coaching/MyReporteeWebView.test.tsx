import { render } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { fakeStack } from '../../../test/fakeStack';
import { signInWith } from '../../../test/signInWith';
import type { WebAppHostProps } from '../../webapps/WebAppHost';
import { MyReporteeWebView } from './MyReporteeWebView';

const shown = vi.hoisted(() => ({ host: {} as WebAppHostProps, post: vi.fn() }));
vi.mock('../../webapps/WebAppHost', async () => {
  const { useImperativeHandle } = await import('react');
  return {
    WebAppHost: (props: WebAppHostProps) => {
      shown.host = props;
      useImperativeHandle(props.ref, () => ({ post: shown.post }) as any);
      return null;
    },
  };
});

test('the header’s back button steps back inside the web app once that runs, and closes the screen before', async () => {
  signInWith({}, { userId: 7 });
  const stack = fakeStack('home', 'page');
  const { navigation } = stack;
  const params = { pageToLoad: 'coaching_tree', isFromReporteeTree: true } as any;
  render(<MyReporteeWebView navigation={navigation} route={{ key: 'page', name: '', params }} />);
  const [{ onGoBack }] = navigation.setParams.mock.calls[0];
  onGoBack();
  expect(stack.open()).toEqual(['home']);
  await shown.host.replies['reportview-data-request']();
  onGoBack();
  // The web app expects this message as text, not as an object.
  expect(shown.post).toHaveBeenCalledWith('{"type":"korval_goBack"}');
});

test.each([
  ['the form for results, also without any', {}, []],
  ['a saved coaching, which keeps its own', { coachingId: 5 }, undefined],
])('opens %s', (_, more, metricType) => {
  const stack = fakeStack('home', 'page');
  render(
    <MyReporteeWebView navigation={stack.navigation} route={{ key: 'page', name: '', params: {} as any }} />,
  );
  shown.host.handlers!.show_coaching_view({ reporteeInfo: { userId: 3, metricType: null, ...more } } as any);
  expect(stack.params()).toMatchObject({ reporteeItem: { userId: 3 }, metricType });
});
