import { useContext } from 'react';
import { BuzzPostItem } from '../../models/buzz/BuzzPostItem';
import type { ScreenProps } from '../../shell/registry';
import { HasBottomPadding } from '../../ui/bottomPadding';
import { Feed } from '../Feed';
import { TeamsContext } from './TeamsContext';

/** What a team's members have posted to it. */
export function TeamBuzzView({ navigation }: ScreenProps) {
  const { teamId, teamData } = useContext(TeamsContext);
  return (
    // The bar with the team's buttons below already leaves room for the system's own bar.
    <HasBottomPadding value>
      <Feed
        contextId={teamId}
        contextName={teamData.name}
        navigation={navigation}
        isInsideTeam
        shareType={BuzzPostItem.ShareTypes.SPECIFIC_TEAM}
        canAddBuzz
      />
    </HasBottomPadding>
  );
}
