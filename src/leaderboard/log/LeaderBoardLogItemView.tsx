import { memo } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppTag } from '../../ui/AppTag';
import { AppText, TextType } from '../../ui/AppText';
import { linesFor } from '../../ui/textScale';

interface LeaderBoardLogItemViewProps {
  pointsText: string;
  descriptionText: string;
  completedDateText?: string;
}

/** What earns or has earned points, and how many. */
export const LeaderBoardLogItemView = memo(function LeaderBoardLogItemView({
  pointsText,
  descriptionText,
  completedDateText = '',
}: LeaderBoardLogItemViewProps) {
  return (
    <View style={styles.card}>
      <View style={styles.texts}>
        <AppText type={TextType.SMEDIUM} numberOfLines={3}>
          {descriptionText}
        </AppText>
        {completedDateText !== '' && (
          <AppText type={TextType.XSNORMAL} numberOfLines={linesFor(1)} style={styles.date}>
            {completedDateText}
          </AppText>
        )}
      </View>
      <AppTag text={pointsText} ctrStyle={styles.points} />
    </View>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 55,
    marginHorizontal: 12,
    marginTop: 10,
    padding: 12,
    borderRadius: 5,
    borderWidth: AppStyleSheet.hairlineWidth,
    borderColor: Theme.BORDER2,
    backgroundColor: Theme.WHITE,
  },
  texts: { flex: 1, gap: 4 },
  date: { color: Theme.INFO },
  points: { minWidth: 30, alignSelf: 'center', justifyContent: 'center', backgroundColor: Theme.ACCENTCOLOR },
});
