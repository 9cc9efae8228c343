import { LinearGradient } from 'expo-linear-gradient';
import { useRef } from 'react';
import { ScrollView, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppButton } from '../AppButton';
import { AppText, TextType } from '../AppText';
import { AppImage } from '../pictures/AppImage';
import { AppModalBox, type ModalBoxHandle } from './AppModalBox';

interface InfoAlertProps {
  infoShort: string;
  infoTitle?: string;
  /** The whole text, which the icon opens. Without it the icon is only decoration. */
  infoLong?: string;
  textType?: TextType;
  containerStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  iconStyle?: StyleProp<ViewStyle>;
}

/** A framed notice whose icon opens the whole text. */
export function InfoAlert(props: InfoAlertProps) {
  const { infoShort, infoTitle = '', infoLong = '', textType = TextType.SBOLD } = props;
  const box = useRef<ModalBoxHandle>(null);
  const { Theme } = CurrentTheme;
  const { common } = CurrentLanguage.Language;
  const [start, end] = LocalesHelper.isRTL() ? [1, 0] : [0, 1];
  return (
    <View style={[styles.frame, props.containerStyle]}>
      <AppImage
        fontIcon
        source={ImageAssets.information}
        size={18}
        tintColor={Theme.PIIDATA_PROTECTION_INFO_ICON}
        containerStyle={[styles.icon, props.iconStyle]}
        touchBounds={{ top: 13, bottom: 13, left: 13, right: 13 }}
        accessibilityLabel={infoLong ? infoTitle || common.infoText : undefined}
        onPress={infoLong ? () => box.current?.open() : undefined}
      />
      <AppText type={textType} style={[styles.text, props.textStyle]}>
        {infoShort}
      </AppText>
      {infoLong !== '' && (
        <AppModalBox ref={box} backButtonClose backdropColor={Theme.BLACK} style={styles.box}>
          <LinearGradient
            colors={[Theme.PALEGREY, Theme.WHITE]}
            start={{ x: start, y: 0 }}
            end={{ x: end, y: 0 }}
            style={styles.header}
          >
            <AppText type={TextType.LSEMIBOLD} accessibilityRole="header">
              {infoTitle}
            </AppText>
          </LinearGradient>
          <ScrollView bounces={false} style={styles.content}>
            <AppText type={TextType.NORMAL} lineHeight={22}>
              {infoLong}
            </AppText>
          </ScrollView>
          <AppButton
            buttonNeutral
            title={common.okay}
            onPress={() => box.current?.close()}
            containerStyle={styles.button}
            touchableStyle={styles.buttonArea}
          />
        </AppModalBox>
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  frame: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    paddingVertical: 6,
    paddingHorizontal: 10,
    gap: 8,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: Theme.PIIDATA_PROTECTION_BORDER,
    backgroundColor: Theme.PIIDATA_PROTECTION_BG,
  },
  icon: { alignSelf: 'flex-start' },
  text: { flex: 1, color: Theme.TEXTCOLOR },
  box: { width: '90%', maxWidth: 560, maxHeight: '80%', overflow: 'hidden' },
  header: { paddingHorizontal: 20, paddingVertical: 14 },
  content: { flexGrow: 0, flexShrink: 1, paddingHorizontal: 20, marginVertical: 12 },
  button: { height: 36, paddingVertical: 0 },
  buttonArea: { alignSelf: 'flex-end', marginEnd: 20, marginBottom: 16 },
});
