import { memo } from 'react';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { useSecureWindow } from '../../shell/useSecureWindow';
import { AppView, AppViewTypes } from '../../ui/AppView';
import { useSidePadding } from '../../ui/useSidePadding';
import { BuzzListView } from './BuzzListView';

interface BuzzTabItemProps extends ScreenProps {
  /** Which kind of post the feed shows, and what the organisation calls it. */
  screenProps?: { buzzType: number; buzzName: string; typeMeta: string };
}

/** The social feed as a tab. */
export const BuzzTabItem = memo(function BuzzTabItem(props: BuzzTabItemProps) {
  useSecureWindow(RouteNames.BUZZ_TAB_TRIGGER);
  return (
    <AppView animate type={AppViewTypes.STACK_SCREEN} style={useSidePadding()}>
      <BuzzListView {...props} isInBuzzList />
    </AppView>
  );
});
