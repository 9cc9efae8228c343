import type { RefObject } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../AppText';
import { Touchable } from '../Touchable';
import { AppModalBox, type ModalBoxHandle } from './AppModalBox';

interface AppModalAlertProps {
  /** The caller opens the dialog with it; every button closes it. */
  forwardedRef: RefObject<ModalBoxHandle | null>;
  title?: string;
  message: string;
  /** An empty text leaves its button out. */
  positiveText?: string;
  negativeText?: string;
  neutralText?: string;
  onPositive?: () => void;
  onNegative?: () => void;
  onNeutral?: () => void;
  /** Called however it was closed: a followed notification closes it without a button. */
  onClosed?: () => void;
  /** Lets a tap outside and the back key close it. */
  isCancelable?: boolean;
}

/** A small dialog that belongs to its screen, and disappears with it. */
export function AppModalAlert(props: AppModalAlertProps) {
  const { forwardedRef, title, message, neutralText = '', isCancelable = false } = props;
  const { okayText, cancelText } = CurrentLanguage.Language.common;
  const { positiveText = okayText, negativeText = cancelText } = props;
  const buttons = [
    { text: positiveText, act: props.onPositive },
    { text: negativeText, act: props.onNegative },
    { text: neutralText, act: props.onNeutral },
  ].filter(({ text }) => text);
  return (
    <AppModalBox
      ref={forwardedRef}
      backButtonClose={isCancelable}
      backdropPressToClose={isCancelable}
      backdropColor={CurrentTheme.Theme.BLACK}
      onClosed={props.onClosed}
      style={styles.box}
    >
      {title ? (
        <AppText type={TextType.LSEMIBOLD} accessibilityRole="header" style={styles.title}>
          {title}
        </AppText>
      ) : null}
      <AppText style={styles.message}>{message}</AppText>
      <View style={styles.buttons}>
        {buttons.map(({ text, act }) => (
          <Touchable
            key={text}
            touchableNeutral
            onPress={() => {
              forwardedRef.current?.close();
              act?.();
            }}
            style={styles.button}
          >
            <AppText type={TextType.SEMIBOLD} style={styles.label}>
              {text}
            </AppText>
          </Touchable>
        ))}
      </View>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '90%', maxWidth: 480, minHeight: 170, padding: 20 },
  title: { marginBottom: 8, color: Theme.BLACK },
  message: { flexGrow: 1, color: Theme.TEXTCOLORSIX },
  buttons: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    // Makes up for the buttons' padding, so that their texts end where the message does.
    marginEnd: -12,
    marginBottom: -10,
  },
  button: { justifyContent: 'center', minHeight: 44, paddingHorizontal: 12 },
  label: { color: Theme.GREENBLUETWO },
});
