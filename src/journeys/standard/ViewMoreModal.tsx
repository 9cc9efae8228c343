import { useEffect, useRef } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { FontSizes } from '../../core/theme/fonts';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { HtmlView } from '../../ui/HtmlView';
import { AppImage } from '../../ui/pictures/AppImage';

interface ViewMoreModalProps {
  description: string;
  isModalVisible: boolean;
  viewMoreTitle: string;
  onModalClose: () => void;
}

/** A long description to read in a box of its own. */
export function ViewMoreModal(props: ViewMoreModalProps) {
  const { description, isModalVisible, viewMoreTitle, onModalClose } = props;
  const { height } = useWindowDimensions();
  const box = useRef<ModalBoxHandle>(null);
  useEffect(() => {
    if (isModalVisible) box.current?.open();
    else box.current?.close();
  }, [isModalVisible]);
  const { BLACK, WHITE } = CurrentTheme.Theme;
  return (
    <AppModalBox
      ref={box}
      backButtonClose
      onClosed={onModalClose}
      backdropColor={BLACK}
      style={[styles.box, { maxHeight: height / 1.3 }]}
    >
      <View style={styles.bar}>
        <AppText type={TextType.BOLD} numberOfLines={1} accessibilityRole="header" style={styles.title}>
          {viewMoreTitle}
        </AppText>
        <AppImage
          fontIcon
          source={ImageAssets.cancelSVG}
          size={18}
          tintColor={WHITE}
          accessibilityLabel={CurrentLanguage.Language.common.closeText}
          onPress={onModalClose}
        />
      </View>
      <ScrollView contentContainerStyle={styles.content}>
        <HtmlView omitImages html={description} textStyle={styles.text} />
      </ScrollView>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '90%', maxWidth: 480, borderRadius: 12, overflow: 'hidden' },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 45,
    paddingHorizontal: 16,
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  title: { flex: 1, color: Theme.WHITE },
  content: { padding: 16 },
  text: { fontSize: FontSizes.SMALL, color: Theme.TEXTCOLORTHREE },
});
