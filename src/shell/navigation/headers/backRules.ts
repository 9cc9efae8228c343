import type { ScreenProps } from '../../registry';
import { replaceCurrentScreenWithHomeView } from '../NavigationHelper';

/** What a header's back control does. */
export type BackRule = (props: ScreenProps) => void;

export const pop: BackRule = ({ navigation }) => navigation.goBack();

export const goHome: BackRule = ({ navigation }) => replaceCurrentScreenWithHomeView(navigation);

/** A screen that a link opened has nothing of its own beneath it: from there the way back leads home. */
export const deepLinkBack: BackRule = (props) => (props.route.params?.isDeepLinking ? goHome : pop)(props);

/** The screen decides whether and where to go, once it is there: one that cannot be loaded holds nobody. */
export const screenBack =
  (callback: string): BackRule =>
  (props) => {
    const goBack = props.route.params?.[callback];
    if (goBack) goBack();
    else pop(props);
  };

/** Tells the opener first. */
export const tellThen =
  (callback: string, rule: BackRule): BackRule =>
  (props) => {
    props.route.params?.[callback]?.();
    rule(props);
  };
