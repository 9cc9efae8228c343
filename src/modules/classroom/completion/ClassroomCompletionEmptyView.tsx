import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppText, TextType } from '../../../ui/AppText';
import { AppImage } from '../../../ui/pictures/AppImage';

export function ClassroomCompletionEmptyView() {
  const { classroom } = CurrentLanguage.Language;
  return (
    <View style={styles.view}>
      <View style={styles.box}>
        <AppImage
          fontIcon
          renderOnlyIcon
          source={ImageAssets.exclamationMarkFilledSVG}
          size={22}
          tintColor={CurrentTheme.Theme.CLASSROOM_COMPLETION_INFO_BORDER}
        />
        <AppText type={TextType.SMEDIUM} style={styles.info}>
          {fillTerms(classroom.classroomCompletionInfo)}
        </AppText>
      </View>
      <AppText style={styles.text}>{fillTerms(classroom.classroomCompletionEmptyMessageTop)}</AppText>
      <AppText style={styles.text}>{fillTerms(classroom.classroomCompletionEmptyMessageBottom)}</AppText>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  view: { flex: 1, gap: 16, padding: 16 },
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Theme.CLASSROOM_COMPLETION_INFO_BORDER,
    backgroundColor: Theme.WHITE,
  },
  info: { flex: 1, color: Theme.TEXTCOLOR },
  text: { textAlign: 'center', color: Theme.TEXTCOLORTWO },
});
