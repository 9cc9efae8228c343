import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../../ui/AppText';
import { UserProfileImage } from '../../../ui/pictures/UserProfileImage';
import { textScale } from '../../../ui/textScale';
import type { CoachingSession } from '../../CoachingAPIHelper';
import { coachingDateText } from './coachingProgress';

/** Who has coached the learner, and when. */
export function CoachLine({ coaching }: { coaching: CoachingSession }) {
  const { coachProfilePic, coachingDate } = coaching;
  const coachUserName = coaching.coachUserName ?? '';
  const { coach, ojt } = CurrentLanguage.Language;
  return (
    <>
      <UserProfileImage
        name={coachUserName}
        profileImage={coachProfilePic}
        size={30}
        textType={TextType.SBOLD}
      />
      <View style={styles.text}>
        {coachUserName !== '' && (
          <AppText type={TextType.SEMIBOLD} numberOfLines={2}>
            {`${coach.acceptance.assignedBy} ${coachUserName}`}
          </AppText>
        )}
        <AppText type={TextType.SNORMAL} style={styles.date}>
          {`${ojt.assignedOn}: ${coachingDateText(coachingDate)}`}
        </AppText>
      </View>
    </>
  );
}

const styles = AppStyleSheet.create({
  text: { flexGrow: 1, flexShrink: 1, flexBasis: 110 * textScale(), gap: 4 },
  date: { color: CurrentTheme.Theme.GREY10 },
});
