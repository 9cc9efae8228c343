import { useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { PlatformHelper } from '../../../core/device/PlatformHelper';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../../ui/AppText';
import { useLoad } from '../../../ui/lists/useLoad';
import { AppImage } from '../../../ui/pictures/AppImage';
import { Touchable } from '../../../ui/Touchable';
import { textScale } from '../../../ui/textScale';
import { useInsets } from '../../../ui/useInsets';
import { handleActionConfigPress } from '../../dashboard/handleActionConfigPress';
import { checkUserEnrollmentForModules } from '../requests';
import { readActionButton } from './actionButton';
import { VerticalDrag } from './VerticalDrag';

const SIZE = 65 * Math.min(textScale(), 1.5);
/**
 * The button's distance from the bottom of the window, which leaves room for the main tabs. On Android, the
 * height of the system's bar is added.
 */
const PLACE = PlatformHelper.isiOS() ? 140 : 80;

/**
 * How far the button at its lowest place reaches up from the bottom of the window, without the system's bar.
 */
export const BUTTON_REACH = PLACE + SIZE;

/**
 * The organisation's own button, which floats over the dashboard. It has one action, and only the people it
 * is meant for see it.
 */
export function CustomDashboardButton({ navigation }: { navigation: Navigation }) {
  const [button] = useState(readActionButton);
  const { height } = useWindowDimensions();
  const { bottom } = useInsets();
  const lowest = height - BUTTON_REACH - (PlatformHelper.isiOS() ? 0 : bottom);
  const moduleId = button?.config.moduleId;
  const { data: modules } = useLoad({
    key: ['dashboardButton', moduleId],
    load: () => checkUserEnrollmentForModules(moduleId ? [moduleId] : []),
    isEnabled: Boolean(moduleId),
  });
  if (!button) return null;

  const { config, text, icon } = button;
  const { PRIMARYCOLOR, WHITE } = CurrentTheme.Theme;
  return (
    <VerticalDrag topBound={height / 2} bottomBound={Math.max(height / 2, lowest)}>
      <Touchable
        onPress={() => handleActionConfigPress(config, { navigation, modules })}
        accessibilityLabel={text || undefined}
        testID="dashboard-custom-button"
        style={[styles.circle, { backgroundColor: button.color || PRIMARYCOLOR }]}
      >
        {icon ? <AppImage renderOnlyIcon source={{ uri: icon }} pictureStyles={styles.icon} /> : null}
        {text ? (
          <AppText
            type={TextType.XXSSEMIBOLD}
            numberOfLines={text.trim().includes(' ') ? 2 : 1}
            ellipsizeMode="tail"
            style={[styles.text, { color: button.textColor || WHITE }]}
          >
            {text}
          </AppText>
        ) : null}
      </Touchable>
    </VerticalDrag>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  circle: {
    width: SIZE,
    height: SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: SIZE / 2,
    shadowColor: Theme.SHADOW4,
    shadowOffset: { width: 0, height: 3 },
    shadowRadius: 8,
    shadowOpacity: 1,
    elevation: 6,
  },
  icon: { width: 22, height: 22, resizeMode: 'contain' },
  text: { marginTop: 3, textAlign: 'center' },
});
