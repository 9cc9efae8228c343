import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ModuleBatch } from '../../models/classroom/ModuleBatch';
import { AppText, TextType } from '../../ui/AppText';

const { PRESENT, ABSENT } = ModuleBatch.ParticipantAttendanceStatus;

function looksOf(attendanceStatus: number | undefined) {
  const { module, adaptiveJourney } = CurrentLanguage.Language;
  const { Theme } = CurrentTheme;
  switch (attendanceStatus) {
    case PRESENT:
      return { text: module.present, color: Theme.PROGRESS_GREEN, ground: Theme.PROGRESS_LIGHT_GREEN };
    case ABSENT:
      return {
        text: adaptiveJourney.absent,
        color: Theme.ABSENT_TEXT_COLOR,
        ground: Theme.ABSENT_BACKGROUND,
      };
    default:
      return { text: module.unmarked, color: Theme.GREY3, ground: Theme.GREY17 };
  }
}

/** Shows whether somebody attended: one of `ModuleBatch.ParticipantAttendanceStatus`. */
export function AttendanceStatus({ attendanceStatus }: { attendanceStatus?: number }) {
  const { text, color, ground } = looksOf(attendanceStatus);
  return (
    <View style={[styles.chip, { borderColor: color, backgroundColor: ground }]}>
      <AppText type={TextType.SSEMIBOLD} numberOfLines={1} style={{ color }}>
        {text}
      </AppText>
    </View>
  );
}

const styles = AppStyleSheet.create({
  chip: {
    minHeight: 24,
    justifyContent: 'center',
    alignSelf: 'flex-start',
    paddingHorizontal: 8,
    borderWidth: 1,
    borderRadius: 5,
  },
});
