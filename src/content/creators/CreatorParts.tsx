import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { GlyphName } from '../../core/theme/glyphNames';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { hitSlopFor } from '../../ui/hitSlopFor';
import { AppImage } from '../../ui/pictures/AppImage';
import { UserProfileImage } from '../../ui/pictures/UserProfileImage';
import { Touchable } from '../../ui/Touchable';
import { RatingBox } from './RatingBox';
import type { CreatorDetails } from './requests';

/** A creator's picture, name and headline. */
export const CreatorName = ({ displayName, profileHeadline, profileImageUrl }: CreatorDetails) => (
  <>
    <UserProfileImage
      invert
      name={displayName}
      profileImage={profileImageUrl}
      size={35}
      textType={TextType.SBOLD}
    />
    <View style={styles.texts}>
      <AppText type={TextType.SEMIBOLD} numberOfLines={2} style={styles.name}>
        {displayName}
      </AppText>
      {profileHeadline ? (
        <AppText type={TextType.SNORMAL} numberOfLines={2} style={styles.headline}>
          {profileHeadline}
        </AppText>
      ) : null}
    </View>
  </>
);

const Count = ({ icon, count }: { icon: GlyphName; count: number }) => (
  <View style={styles.count}>
    <AppImage fontIcon renderOnlyIcon source={icon} size={16} tintColor={CurrentTheme.Theme.TEXTCOLORTWO} />
    <AppText type={TextType.SNORMAL} style={styles.headline}>
      {count}
    </AppText>
  </View>
);

/** A creator's numbers of followers and modules, and their average rating. */
export const CreatorNumbers = ({ followersCount, modulesCount, averageRating }: CreatorDetails) => (
  <View style={styles.numbers}>
    <Count icon={ImageAssets.people} count={followersCount} />
    <Count icon={ImageAssets.module} count={modulesCount} />
    <RatingBox averageRating={averageRating} emptyText={CurrentLanguage.Language.creatorEconomy.noRatings} />
  </View>
);

interface FollowButtonProps {
  /** The creator's name, for lists with several of these buttons. */
  name?: string;
  isFollowing: boolean;
  onPress: () => void;
}

export function FollowButton({ name, isFollowing, onPress }: FollowButtonProps) {
  const { follow, unfollow } = CurrentLanguage.Language.creatorEconomy;
  const { PRIMARYCOLOR, WHITE } = CurrentTheme.Theme;
  const text = isFollowing ? unfollow : follow;
  const [ground, color] = isFollowing ? [WHITE, PRIMARYCOLOR] : [PRIMARYCOLOR, WHITE];
  return (
    <Touchable
      onPress={onPress}
      hitSlop={hitSlopFor(90, BUTTON_HEIGHT)}
      style={[styles.button, { backgroundColor: ground }]}
      accessibilityLabel={name && `${text}: ${name}`}
      testID="creator-follow"
    >
      <AppText type={TextType.SSEMIBOLD} numberOfLines={1} style={{ color }}>
        {text}
      </AppText>
    </Touchable>
  );
}

const { Theme } = CurrentTheme;
const BUTTON_HEIGHT = 34;

const styles = AppStyleSheet.create({
  texts: { flex: 1 },
  name: { color: Theme.TEXTCOLOR },
  headline: { color: Theme.TEXTCOLORTWO },
  numbers: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 14,
    rowGap: 6,
  },
  count: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  button: {
    minWidth: 90,
    minHeight: BUTTON_HEIGHT,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: BUTTON_HEIGHT / 2,
    borderColor: Theme.PRIMARYCOLOR,
  },
});
