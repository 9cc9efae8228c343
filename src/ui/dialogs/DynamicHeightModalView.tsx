import type { ReactNode, RefObject } from 'react';
import { ScrollView, type StyleProp, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppImage } from '../pictures/AppImage';
import { useInsets } from '../useInsets';
import { AppModalBox, type ModalBoxHandle, type ModalBoxProps } from './AppModalBox';

const MAX_WIDTH = 500;
const MARGIN = 20;

interface DynamicHeightModalViewProps {
  children: ReactNode;
  forwardedRef: RefObject<ModalBoxHandle | null>;
  /** Drawn instead of the close button. */
  renderHeader?: (handle: RefObject<ModalBoxHandle | null>) => ReactNode;
  /** Override the sheet's own settings. */
  modalProps?: Partial<ModalBoxProps>;
  modalStyle?: StyleProp<ViewStyle>;
  innerContainerStyle?: StyleProp<ViewStyle>;
}

/** A card at the bottom that grows with its content up to half the screen. */
export function DynamicHeightModalView(props: DynamicHeightModalViewProps) {
  const { forwardedRef, renderHeader } = props;
  const { width, height } = useWindowDimensions();
  const { bottom } = useInsets();
  const half = height / 2;
  return (
    <AppModalBox
      ref={forwardedRef}
      position="bottom"
      backdropPressToClose
      swipeToClose={false}
      backButtonClose
      backdropColor={CurrentTheme.Theme.WHITE}
      backdropOpacity={0.1}
      animationDuration={250}
      {...props.modalProps}
      style={[styles.box, { height: half + bottom + MARGIN }, props.modalStyle]}
    >
      <View
        style={[
          styles.card,
          { marginBottom: bottom + MARGIN, width: Math.min(width - 2 * MARGIN, MAX_WIDTH), maxHeight: half },
          props.innerContainerStyle,
        ]}
      >
        {renderHeader ? (
          renderHeader(forwardedRef)
        ) : (
          <AppImage
            fontIcon
            source={ImageAssets.wrongSVG}
            size={30}
            accessibilityLabel={CurrentLanguage.Language.common.closeText}
            touchBounds={{ top: 15, bottom: 15, left: 15, right: 15 }}
            onPress={() => forwardedRef.current?.close()}
            containerStyle={styles.close}
          />
        )}
        <ScrollView bounces={false} style={styles.content}>
          {props.children}
        </ScrollView>
      </View>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: {
    width: '100%',
    maxWidth: MAX_WIDTH,
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'flex-end',
    paddingBottom: 0,
    backgroundColor: 'transparent',
    elevation: 0,
    shadowOpacity: 0,
    // Taps beside the card go through this transparent box to the backdrop.
    pointerEvents: 'box-none',
  },
  card: {
    minHeight: 110,
    padding: 16,
    borderRadius: 12,
    borderTopStartRadius: 20,
    borderTopEndRadius: 20,
    backgroundColor: Theme.WHITE,
    elevation: 10,
    ios: {
      shadowColor: Theme.BLACK,
      shadowOpacity: 0.2,
      shadowRadius: 10,
      shadowOffset: { width: 0, height: 2 },
    },
  },
  close: { alignSelf: 'flex-end' },
  content: { flexGrow: 0, flexShrink: 1 },
});
