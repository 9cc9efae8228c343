import { useWindowDimensions, View } from 'react-native';
import { ExploreTabNewSearchView } from '../../search/ExploreTabNewSearchView';

/** What the header and the tabs take of the window. */
const ABOVE = 250;

/** The search has a list of its own that scrolls, and needs a height for it. */
export function SearchInSkill({ skillId }: { skillId: number }) {
  const { height } = useWindowDimensions();
  return (
    <View style={{ height: height - ABOVE }}>
      <ExploreTabNewSearchView skillId={skillId} />
    </View>
  );
}
