import type { ScreenProps } from '../../registry';
import { replaceCurrentScreenWithHomeView } from '../NavigationHelper';

/** What a header's back control does. */
export type BackRule = (props: ScreenProps) => void;

export const pop: BackRule = ({ navigation }) => navigation.goBack();

export const goHome: BackRule = ({ navigation }) => replaceCurrentScreenWithHomeView(navigation);

/** A screen that a link has opened has no screen of its own to go back to, so it leads home. */
export const deepLinkBack: BackRule = (props) => (props.route.params?.isDeepLinking ? goHome : pop)(props);

/**
 * The screen's own function decides whether and where to go. If the screen has not set one, because it could
 * not load, the control just goes back.
 */
export const screenBack =
  (callback: string): BackRule =>
  (props) => {
    const goBack = props.route.params?.[callback];
    if (goBack) goBack();
    else pop(props);
  };

/** Before going back, calls a function from the route's parameters, which notifies the opener. */
export const callThen =
  (callback: string, rule: BackRule): BackRule =>
  (props) => {
    props.route.params?.[callback]?.();
    rule(props);
  };
