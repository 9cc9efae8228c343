import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { ModuleBatch } from '../../../models/classroom/ModuleBatch';
import { AppText, TextType } from '../../../ui/AppText';
import { AppImage } from '../../../ui/pictures/AppImage';
import { Touchable } from '../../../ui/Touchable';
import { textScale } from '../../../ui/textScale';
import type { ParticipantCounts } from '../ClassroomBatchApi';
import type { ParticipantGroup } from './openParticipants';

const { PRESENT, UNMARKED } = ModuleBatch.ParticipantAttendanceStatus;

interface ParticipantColumnsProps {
  counts: ParticipantCounts;
  onPress: (group: ParticipantGroup) => void;
}

/** The numbers of a batch's participants. A press on a number lists these people. */
export function ParticipantColumns({ counts, onPress }: ParticipantColumnsProps) {
  const { classroom } = CurrentLanguage.Language;
  const { totalParticipants, presentCount, unMarkedCount } = counts;
  const columns: [group: ParticipantGroup, count: number, label: string, width: number][] = [
    [null, totalParticipants, classroom.registeredParticipantsCount, 92],
    [PRESENT, presentCount, classroom.presentCount, 72],
    [UNMARKED, unMarkedCount, classroom.unmarkedCount, 72],
  ];
  return (
    <View style={styles.row}>
      {columns.map(([group, count, label, width]) => (
        <Touchable
          key={label}
          onPress={() => onPress(group)}
          accessibilityLabel={`${label}: ${count}`}
          style={[styles.column, { flexGrow: width, flexBasis: width * textScale() }]}
        >
          <AppText type={TextType.XLSEMIBOLD} numberOfLines={1} style={styles.count}>
            {count}
          </AppText>
          <AppText type={TextType.XSNORMAL} numberOfLines={4} style={styles.label}>
            {label}
          </AppText>
          <AppImage
            fontIcon
            renderOnlyIcon
            source={ImageAssets.upArrowSVG2}
            size={12}
            tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
            pictureStyles={styles.arrow}
          />
        </Touchable>
      ))}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 10 },
  column: {
    padding: 10,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Theme.BORDER2,
    backgroundColor: Theme.WHITE,
  },
  count: { color: Theme.PRIMARYCOLOR },
  label: { color: Theme.TEXTCOLORSIX },
  arrow: { position: 'absolute', top: 8, end: 8, transform: [{ rotate: '45deg' }] },
});
