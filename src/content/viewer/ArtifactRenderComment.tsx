import { memo } from 'react';
import { View } from 'react-native';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readNumber } from '../../core/lib/readValues';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { timeFromNow } from '../../models/timeFromNow';
import { AppText, TextType } from '../../ui/AppText';
import { UserProfileImage } from '../../ui/pictures/UserProfileImage';
import { useNow } from '../../ui/useNow';
import { AppRatingStars } from '../AppRatingStars';
import { ViewMoreText } from '../ViewMoreText';
import type { ArtifactReview } from './ArtifactsAPIHelper';

/** One learner's review of an item. */
export const ArtifactRenderComment = memo(function ArtifactRenderComment({ item }: { item: ArtifactReview }) {
  const { rating, reviewedOn, userName, userDisplayName, profilePic, comments } = item;
  const time = useNow(() => timeFromNow(reviewedOn));
  return (
    <View style={styles.review}>
      <View style={styles.line}>
        <AppRatingStars rating={readNumber(rating, 0)} />
        <AppText type={TextType.XSNORMAL} style={styles.when}>
          {time}
        </AppText>
      </View>
      <View style={styles.line}>
        <UserProfileImage
          name={userName}
          size={50}
          textType={TextType.BOLD}
          profileImage={SimpleFileHelper.getThumbnailUrl(profilePic)}
        />
        <View style={styles.words}>
          <AppText type={TextType.SBOLD} numberOfLines={1} style={styles.name}>
            {userDisplayName}
          </AppText>
          <ViewMoreText
            type={TextType.XSNORMAL}
            numberOfLines={2}
            viewMoreTitle={CurrentLanguage.Language.explore.comment}
          >
            {(comments ?? '').trim()}
          </ViewMoreText>
        </View>
      </View>
    </View>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  review: { gap: 10, padding: 16, borderBottomWidth: 1, borderColor: Theme.BORDER2 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  when: { flexShrink: 1, color: Theme.TEXTCOLORTWO },
  words: { flex: 1, gap: 2 },
  name: { color: Theme.TEXTCOLOR },
});
