import { type ReactNode, type Ref, useImperativeHandle, useRef } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import type { SvgAsset } from '../../core/theme/SvgAssets';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppImage } from '../../ui/pictures/AppImage';
import { AppSVG } from '../../ui/pictures/AppSVG';

export interface NoAvailabilityPopupHandle {
  openPopup(): void;
  closeModal(): void;
}

interface NoAvailabilityPopupProps {
  ref?: Ref<NoAvailabilityPopupHandle>;
  textHeading: string;
  renderCloseButton?: boolean;
  svg: SvgAsset;
  svgContainerStyle?: StyleProp<ViewStyle>;
  textTitle1: string;
  textTitle1Style?: StyleProp<TextStyle>;
  textTitle2?: string;
  /** Replaces the default button. */
  button?: ReactNode;
  buttonTitle?: string;
  buttonAreaStyle?: StyleProp<ViewStyle>;
  buttonContainerStyle?: StyleProp<ViewStyle>;
  buttonTextStyle?: StyleProp<TextStyle>;
  /** Called when the default button has closed the box. */
  onPress?: () => void;
}

/** Says that something is not available in the app. */
export function NoAvailabilityPopup(props: NoAvailabilityPopupProps) {
  const box = useRef<ModalBoxHandle>(null);
  const closeModal = () => box.current?.close();
  useImperativeHandle(props.ref, () => ({ openPopup: () => box.current?.open(), closeModal }));

  const press = () => {
    closeModal();
    props.onPress?.();
  };
  return (
    <AppModalBox
      ref={box}
      backButtonClose
      backdropPressToClose
      swipeToClose
      backdropColor={CurrentTheme.Theme.BLACK}
      style={styles.box}
    >
      <View style={styles.head}>
        <AppText type={TextType.MSEMIBOLD} accessibilityRole="header" style={styles.heading}>
          {props.textHeading}
        </AppText>
        {props.renderCloseButton && (
          <AppImage
            fontIcon
            source={ImageAssets.cancelSVG}
            size={15}
            tintColor={CurrentTheme.Theme.TEXTCOLORTWO}
            onPress={closeModal}
          />
        )}
      </View>
      <AppSVG
        source={props.svg}
        width={180}
        height={130}
        containerStyle={props.svgContainerStyle ?? styles.picture}
      />
      <AppText style={[styles.text, props.textTitle1Style]}>{props.textTitle1}</AppText>
      {props.textTitle2 && (
        <AppText type={TextType.BOLD} style={styles.text}>
          {props.textTitle2}
        </AppText>
      )}
      {props.button ?? (
        <AppButton
          buttonNeutral
          title={props.buttonTitle ?? ''}
          onPress={press}
          touchableStyle={[styles.buttonArea, props.buttonAreaStyle]}
          containerStyle={[styles.button, props.buttonContainerStyle]}
          textStyle={props.buttonTextStyle}
        />
      )}
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '90%', maxWidth: 480, paddingBottom: 20 },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    padding: 16,
    borderBottomWidth: 1,
    borderColor: Theme.BORDER2,
  },
  heading: { flexShrink: 1, color: Theme.TEXTCOLOR },
  picture: { alignSelf: 'center', marginVertical: 20 },
  text: { paddingHorizontal: 20, paddingBottom: 4, textAlign: 'center', color: Theme.TEXTCOLOR },
  buttonArea: { alignSelf: 'center', marginTop: 16, borderRadius: 20 },
  button: { minWidth: 128, height: 40, borderRadius: 20, elevation: 0, shadowOpacity: 0 },
});
