import { RouteNames } from '../../RouteNames';
import type { ScreenProps } from '../../registry';
import { isOverActivity } from '../openActivities';

/** What a header's back control does. */
export type BackRule = (props: ScreenProps) => void;

export const pop: BackRule = ({ navigation }) => navigation.goBack();

/** Back to the home that lies beneath, or to an activity over it; where there is none, it takes this screen's place. */
export const goHome: BackRule = ({ navigation }) =>
  isOverActivity() ? navigation.goBack() : navigation.popTo(RouteNames.HOME_VIEW);

/** A screen that a link opened has nothing of its own beneath it: from there the way back leads home. */
export const deepLinkBack: BackRule = (props) => (props.route.params?.isDeepLinking ? goHome : pop)(props);

/** Beneath a screen that a link opened lies the one that looked it up, which goes as well. */
export const popThenHome: BackRule = (props) => {
  pop(props);
  if (props.route.params?.isDeepLinking) goHome(props);
};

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
