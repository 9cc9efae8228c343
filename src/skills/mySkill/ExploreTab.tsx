import { View } from 'react-native';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { ExploreTabNewSearchView } from '../../search/ExploreTabNewSearchView';
import { LoadingMask } from '../../ui/LoadingMask';
import { EmptyExploreView } from '../EmptyExploreView';
import { ExploreLists } from '../ExploreLists';
import type { ExploreStatus } from '../exploreStatus';

interface ExploreTabProps {
  skillId: number;
  navigation: Navigation;
  isFromAddSkill?: boolean;
  status: ExploreStatus;
  /** False while `status` is only an assumption. */
  isStatusKnown: boolean;
}

/** Lists what a skill offers that the learner is not enrolled in. */
export function ExploreTab({ isStatusKnown, ...props }: ExploreTabProps) {
  if (!props.status.isShowExploreTab) return <EmptyExploreView navigation={props.navigation} />;
  const content = () => {
    if (ApplicationSettingsHelper.isLumettaSearchEnabled) {
      return <ExploreTabNewSearchView skillId={props.skillId} />;
    }
    return isStatusKnown ? <ExploreLists {...props} /> : <LoadingMask />;
  };
  return <View style={CommonStyles.flex}>{content()}</View>;
}
