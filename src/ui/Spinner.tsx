import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';

/** The turning ring, by a name that screen readers can say. */
export const Spinner = (props: ActivityIndicatorProps) => (
  <ActivityIndicator
    accessibilityLabel={CurrentLanguage.Language.common.fetchingView.loadingText}
    {...props}
  />
);
