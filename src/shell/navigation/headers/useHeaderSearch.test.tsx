import { NavigationRouteContext } from '@react-navigation/native';
import { act, renderHook } from '@testing-library/react';
import { type ReactNode, useState } from 'react';
import { expect, test } from 'vitest';
import { fakeNavigation } from '../../../ui/gallery/fakeNavigation';
import { useHeaderSearch } from './useHeaderSearch';

const shown = { params: {} as any, replaceParams: (_: object) => {} };

function Screen({ children }: { children: ReactNode }) {
  const [params, replaceParams] = useState<object>({});
  Object.assign(shown, { params, replaceParams });
  return <NavigationRouteContext value={{ key: '', name: '', params }}>{children}</NavigationRouteContext>;
}

test('the header keeps its search when a notification opens the same screen again', () => {
  const navigation = fakeNavigation({
    setParams: (more: object) => shown.replaceParams({ ...shown.params, ...more }),
  });
  const { result } = renderHook(
    () => useHeaderSearch(navigation, { title: 'Trainings', isSubmitted: true }),
    { wrapper: Screen },
  );
  act(() => shown.replaceParams({ isFromNotification: true }));
  expect(shown.params).toMatchObject({ isFromNotification: true, title: 'Trainings', enableSearch: true });
  act(() => shown.params.onSubmit('rescue '));
  expect(result.current.searchText).toBe('rescue');
});
