import type { ReactNode } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppButton } from '../AppButton';
import { AppText, TextType } from '../AppText';
import { AppView } from '../AppView';
import type { GenerateAutomationId } from '../automation';
import { Touchable } from '../Touchable';

interface DashboardWidgetHeaderViewProps {
  title: string;
  titleTextType?: TextType;
  titleTextStyle?: StyleProp<TextStyle>;
  titleContainerStyle?: StyleProp<ViewStyle>;
  countTextStyle?: StyleProp<TextStyle>;
  containerStyle?: StyleProp<ViewStyle>;
  rightButtonContainerStyle?: StyleProp<ViewStyle>;
  /** Shown in brackets while it is above 0. */
  count?: number;
  showCount?: boolean;
  /** Draws one more element after the count. */
  customRenderer?: () => ReactNode;
  onTitlePress?: () => void;
  disableTitlePress?: boolean;
  showRightSideButton?: boolean;
  /** "View all" unless given. */
  rightButtonText?: string;
  onRightButtonPress?: () => void;
  id?: string;
  generateAutomationId?: GenerateAutomationId;
}

export function DashboardWidgetHeaderView({
  title,
  titleTextType = TextType.BOLD,
  titleTextStyle,
  titleContainerStyle,
  countTextStyle,
  containerStyle,
  rightButtonContainerStyle,
  count = -1,
  showCount = true,
  customRenderer,
  onTitlePress,
  disableTitlePress = false,
  showRightSideButton = true,
  rightButtonText,
  onRightButtonPress,
  id,
  generateAutomationId,
}: DashboardWidgetHeaderViewProps) {
  const hasCount = count > 0;
  const { PRIMARYCOLOR, TEXTCOLOR } = CurrentTheme.Theme;
  return (
    <View style={[styles.row, containerStyle]}>
      <View style={[styles.titleArea, titleContainerStyle]}>
        <Touchable
          onPress={() => onTitlePress?.()}
          disabled={disableTitlePress || !onTitlePress}
          accessibilityRole="header"
          // The Tab key skips the title: pressing it only shows the first card, which the key reaches by
          // itself.
          tabIndex={-1}
          {...{ 'aria-level': 2 }}
          style={[styles.press, !customRenderer && styles.wide]}
        >
          <AppText
            type={titleTextType}
            numberOfLines={2}
            uniqueId={`${id}-1706013814101`}
            generateAutomationId={generateAutomationId}
            style={[styles.title, titleTextStyle]}
          >
            {title}
          </AppText>
          {showCount && (
            <AppView animate={hasCount} animation="flipInX" duration={1000} easing="ease-in-out">
              <AppText
                type={titleTextType}
                uniqueId={`${id}-1706013774319`}
                generateAutomationId={generateAutomationId}
                style={[styles.count, countTextStyle]}
              >
                {hasCount ? `(${count})` : ''}
              </AppText>
            </AppView>
          )}
        </Touchable>
        {/* Beside the pressable title: screen readers do not find a button inside another one. */}
        {customRenderer?.()}
      </View>
      {showRightSideButton && (
        <AppButton
          buttonNeutral
          title={rightButtonText || CurrentLanguage.Language.common.viewAll}
          textType={TextType.MEDIUM}
          textStyle={{ color: AppHelper.isJiwoundedarizor() ? TEXTCOLOR : PRIMARYCOLOR }}
          containerStyle={[styles.button, rightButtonContainerStyle]}
          onPress={() => onRightButtonPress?.()}
          uniqueId={`${id}-1706013822896`}
          generateAutomationId={generateAutomationId}
        />
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    width: '100%',
    // As high as with the button, which may appear later: nothing moves then.
    minHeight: 44,
    paddingHorizontal: 16,
  },
  titleArea: { flex: 1, flexDirection: 'row', alignItems: 'center', maxWidth: '80%' },
  press: { flexShrink: 1, flexDirection: 'row', alignItems: 'center' },
  wide: { flexGrow: 1 },
  title: { flexShrink: 1, color: Theme.TEXTCOLOR },
  count: { marginStart: 3, color: Theme.TEXTCOLOR },
  button: {
    height: 'auto',
    paddingHorizontal: 0,
    backgroundColor: Theme.BACKGROUNDCOLOR,
    shadowOpacity: 0,
    elevation: 0,
  },
});
