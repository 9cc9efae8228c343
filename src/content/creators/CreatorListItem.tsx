import { memo } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { raisedCard } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';
import { CreatorName, CreatorNumbers, FollowButton } from './CreatorParts';
import type { CreatorDetails } from './requests';

interface CreatorListItemProps {
  creator: CreatorDetails;
  onPress: (creator: CreatorDetails) => void;
  followOnPress: (userId: number, isFollowing: boolean) => void;
}

/** A card for a creator. A press opens their profile. */
export const CreatorListItem = memo(function CreatorListItem(props: CreatorListItemProps) {
  const { creator, onPress, followOnPress } = props;
  return (
    <View style={styles.row}>
      <Touchable
        rippleInForeground
        onPress={() => onPress(creator)}
        accessibilityLabel={[creator.displayName, creator.profileHeadline].filter(Boolean).join(', ')}
        style={styles.person}
        testID={`creator-${creator.userId}`}
      >
        <View style={styles.line}>
          <CreatorName {...creator} />
        </View>
        <CreatorNumbers {...creator} />
      </Touchable>
      <View style={styles.follow}>
        <FollowButton
          name={creator.displayName}
          isFollowing={creator.isFollowing}
          onPress={() => followOnPress(creator.userId, creator.isFollowing)}
        />
      </View>
    </View>
  );
});

const styles = AppStyleSheet.create({
  row: { marginHorizontal: 16, marginTop: 12, ...raisedCard },
  // Room for the follow button, which isn't inside this one: screen readers don't find nested buttons.
  person: { gap: 12, padding: 14, paddingEnd: 120 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  follow: { position: 'absolute', top: 14, end: 14 },
});
