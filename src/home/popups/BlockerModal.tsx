import type { Ref } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { OverlayModalBox } from '../../ui/dialogs/OverlayModalBox';
import { LoadingMask } from '../../ui/LoadingMask';

interface BlockerModalProps {
  forwardedRef: Ref<ModalBoxHandle>;
  /** Called each time the pop-up opens. */
  onModalOpened: () => void;
}

/** Covers the home screen with a loading view until the parent closes it. */
export function BlockerModal({ forwardedRef, onModalOpened }: BlockerModalProps) {
  return (
    <OverlayModalBox
      ref={forwardedRef}
      onOpen={onModalOpened}
      backdropColor={CurrentTheme.Theme.BLACK}
      style={styles.box}
    >
      <View style={styles.card}>
        <LoadingMask style={styles.mask} />
      </View>
    </OverlayModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: {
    width: '100%',
    height: '100%',
    alignItems: 'center',
    backgroundColor: Theme.TRANSPARENT,
    elevation: 0,
    shadowOpacity: 0,
  },
  card: { width: '60%', maxWidth: 280, height: '20%', borderRadius: 12, backgroundColor: Theme.WHITE },
  mask: { backgroundColor: Theme.TRANSPARENT },
});
