import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';

/** The activity indicator, with a label for screen readers. */
export const Spinner = (props: ActivityIndicatorProps) => (
  <ActivityIndicator
    accessibilityLabel={CurrentLanguage.Language.common.fetchingView.loadingText}
    {...props}
  />
);
