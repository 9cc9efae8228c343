import type { ReactNode } from 'react';
import { View } from 'react-native';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { DASHBOARD_ITEM_PADDING } from '../../../core/theme/CommonStyles';
import { AppText, TextType } from '../../../ui/AppText';
import { Touchable } from '../../../ui/Touchable';
import { textScale } from '../../../ui/textScale';
import { ProgressBar } from './ProgressBar';
import { rowStyles } from './rowStyles';

interface DashboardModuleCardProps {
  name: string;
  picture: ReactNode;
  children?: ReactNode;
  completion?: number;
  onPress: () => void;
  disabled?: boolean;
  isLocked?: boolean;
}

/** A module in a strip of the dashboard; all cards have one size. */
export function DashboardModuleCard(props: DashboardModuleCardProps) {
  const { name, picture, children, completion, onPress, disabled, isLocked } = props;
  const ofTexts = ApplicationSettingsHelper.isVersionEnabled ? 125 : 100;
  const height = dashboardPicture.height + ofTexts * textScale();
  return (
    <View style={[rowStyles.card, styles.card, { height }]}>
      <Touchable
        rippleInForeground
        noFeedback={isLocked}
        onPress={onPress}
        disabled={disabled}
        style={[rowStyles.press, styles.press]}
      >
        {picture}
        <View style={[styles.details, isLocked && rowStyles.dimmed]}>
          <AppText
            type={TextType.SEMIBOLD}
            numberOfLines={2}
            lineHeight={17}
            style={[rowStyles.name, styles.name]}
          >
            {name}
          </AppText>
          {children}
        </View>
        {completion !== undefined && <ProgressBar percentage={completion} />}
      </Touchable>
    </View>
  );
}

export const dashboardPicture = { height: 140 };

const styles = AppStyleSheet.create({
  card: { width: 200, marginBottom: DASHBOARD_ITEM_PADDING },
  press: { flex: 1 },
  details: { flex: 1, gap: 8, paddingTop: 10, paddingBottom: 8, paddingHorizontal: 12 },
  name: { minHeight: 36 },
});
