import { useState } from 'react';
import { ScrollView, View } from 'react-native';
import { useAppEvent } from '../../core/events/useAppEvent';
import type { AlertButton } from '../../core/notices';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { leavingWindows } from '../../platform/leavingWindows';
import { AppText, TextType } from '../AppText';
import { frontScreen } from '../frontScreen';
import { Touchable } from '../Touchable';
import { type Dialog, dialogs } from './dialogs';
import { ModalLayer } from './ModalLayer';
import { SnackbarHost } from './SnackbarHost';
import { mountedStack, useTopmost } from './useTopmost';

const LONGEST_BESIDE = 14;

const dialogHosts = mountedStack();

function DialogButton({
  button,
  isMain,
  onPress,
}: {
  button: AlertButton;
  isMain: boolean;
  onPress: () => void;
}) {
  const styles = getStyles();
  const isDestructive = button.style === 'destructive';
  return (
    <Touchable
      onPress={onPress}
      highlight
      style={[
        styles.button,
        isMain && styles.mainButton,
        isMain && isDestructive && styles.destructiveButton,
      ]}
    >
      <AppText
        type={TextType.SEMIBOLD}
        numberOfLines={2}
        style={[styles.label, isDestructive && styles.destructiveLabel, isMain && styles.mainLabel]}
      >
        {button.text}
      </AppText>
    </Touchable>
  );
}

function Content({ dialog }: { dialog: Dialog }) {
  const styles = getStyles();
  const { title, message, buttons } = dialog;
  const isBeside = buttons.length === 2 && buttons.every(({ text }) => text.length <= LONGEST_BESIDE);
  const isList = buttons.length > 2;
  const main =
    buttons.find(({ style }) => style === 'default' || (style === 'destructive' && !isList)) ?? buttons[0];
  // Of two buttons side by side, the main one comes last.
  const ordered = isBeside && main === buttons[0] ? [buttons[1], buttons[0]] : buttons;
  return (
    <>
      <ScrollView style={styles.texts} bounces={false}>
        {title ? (
          <AppText type={TextType.MBOLD} accessibilityRole="header" style={styles.title}>
            {title}
          </AppText>
        ) : null}
        {message ? <AppText style={styles.message}>{message}</AppText> : null}
      </ScrollView>
      {ordered.length > 0 && (
        <View style={isBeside ? styles.row : styles.column}>
          {ordered.map((button, index) => (
            <View key={index} style={isBeside && styles.half}>
              <DialogButton
                button={button}
                isMain={button === main}
                onPress={() => dialogs.press(dialog, button)}
              />
            </View>
          ))}
        </View>
      )}
    </>
  );
}

/** Draws the alerts, one at a time. */
export function DialogHost() {
  const isTopmost = useTopmost(dialogHosts);
  const front = frontScreen.use();
  const newest = dialogs.use().findLast(({ screen }) => !screen || screen === front);
  useAppEvent('screen:makeRoom', () => {
    // An alert tied to a screen closes with it, but mustn't do so beneath the share sheet.
    if (!leavingWindows.areBeneathPage()) dialogs.stayWith(frontScreen.get());
  });
  const current = isTopmost ? newest : undefined;
  // A closing dialog stays mounted until it has faded out.
  const [shown, setShown] = useState(current);
  if (current && current !== shown) setShown(current);
  if (!shown) return null;
  const dismiss = () => current && dialogs.dismiss(current);
  return (
    <ModalLayer
      isVisible={current !== undefined}
      duration={160}
      backdropColor={CurrentTheme.Theme.BLACK}
      backdropOpacity={0.45}
      onBackPress={dismiss}
      onBackdropPress={dismiss}
      label={[shown.title, shown.message].filter(Boolean).join('. ')}
      testID="alert"
      focusControl
      style={getStyles().card}
      overlay={<SnackbarHost />}
      contentId={shown.id}
    >
      <Content key={shown.id} dialog={shown} />
    </ModalLayer>
  );
}

const makeStyles = ({ Theme } = CurrentTheme) =>
  AppStyleSheet.create({
    card: {
      width: '86%',
      maxWidth: 360,
      maxHeight: '80%',
      padding: 20,
      borderRadius: 16,
      backgroundColor: Theme.WHITE,
      shadowColor: Theme.BLACK,
      shadowOffset: { width: 0, height: 8 },
      shadowOpacity: 0.16,
      shadowRadius: 24,
      elevation: 12,
    },
    texts: { flexGrow: 0, flexShrink: 1 },
    title: { color: Theme.TEXTCOLOR, marginBottom: 8 },
    message: { color: Theme.TEXTCOLORTHREE },
    row: { flexDirection: 'row', gap: 8, marginTop: 20 },
    column: { gap: 4, marginTop: 20 },
    half: { flex: 1 },
    button: {
      flexGrow: 1,
      minHeight: 44,
      paddingHorizontal: 12,
      paddingVertical: 8,
      borderRadius: 10,
      justifyContent: 'center',
      alignItems: 'center',
      // For the focus ring of browsers.
      outlineColor: Theme.ACCENTCOLOR,
      outlineOffset: 2,
    },
    mainButton: { backgroundColor: Theme.PRIMARYCOLOR },
    destructiveButton: { backgroundColor: Theme.ALERT },
    label: { color: Theme.PRIMARYCOLOR, textAlign: 'center' },
    mainLabel: { color: Theme.WHITE },
    destructiveLabel: { color: Theme.ALERT },
  });

let made: ReturnType<typeof makeStyles> | undefined;

/** Made at the first alert: this file loads with the first screen, when the theme may not be chosen yet. */
const getStyles = () => (made ??= makeStyles());
