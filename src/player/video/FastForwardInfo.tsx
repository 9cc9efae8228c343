import type { RefObject } from 'react';
import { ScrollView } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppButton } from '../../ui/AppButton';
import { AppText } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';

interface FastForwardInfoProps {
  forwardedRef: RefObject<ModalBoxHandle | null>;
  isMandatory: boolean;
  isAudio: boolean;
  onClosed: () => void;
}

/** Explains what happens when the learner skips parts or questions. */
export function FastForwardInfo({ forwardedRef, isMandatory, isAudio, onClosed }: FastForwardInfoProps) {
  const { common, video } = CurrentLanguage.Language;
  const kind = `${isMandatory ? 'Mandatory' : 'NonMandatory'}${isAudio ? 'Audio' : 'Video'}` as const;
  return (
    <AppModalBox
      ref={forwardedRef}
      position="center"
      backButtonClose
      backdropPressToClose
      backdropColor={CurrentTheme.Theme.BLACK}
      onClosed={onClosed}
      style={styles.box}
    >
      <ScrollView bounces={false} contentContainerStyle={styles.content}>
        <AppText style={styles.text}>{video[`fastForwardInfoFor${kind}Activity`]}</AppText>
        <AppButton
          buttonNeutral
          title={common.okayText}
          onPress={() => forwardedRef.current?.close()}
          testID="video-info-done"
        />
      </ScrollView>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '90%', maxWidth: 500, maxHeight: '80%', backgroundColor: Theme.WHITE },
  content: { gap: 20, padding: 20 },
  text: { textAlign: 'center', color: Theme.TEXTCOLOR },
});
