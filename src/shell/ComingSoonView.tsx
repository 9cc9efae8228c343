import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { ViewFeatureNotSupported } from './ViewFeatureNotSupported';

/** What the notice says of things that are not built yet. */
export function comingSoon() {
  const { comingSoon: title, comingSoonDescription: description } = CurrentLanguage.Language.common;
  return { title, description };
}

interface ComingSoonViewProps {
  navigation: any;
  route: { key: string; name: string };
}

/** Stands in for a screen that is not built yet; what that one is opened with says nothing here. */
export const ComingSoonView = ({ navigation, route: { key, name } }: ComingSoonViewProps) => (
  <ViewFeatureNotSupported navigation={navigation} route={{ key, name, params: comingSoon() }} />
);
