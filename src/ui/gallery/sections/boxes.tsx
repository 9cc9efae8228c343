import { useRef } from 'react';
import { ScrollView, View } from 'react-native';
import { AppButton } from '../../AppButton';
import { AppText, TextType } from '../../AppText';
import { AppTextInput } from '../../AppTextInput';
import { AppAlert } from '../../dialogs/AppAlert';
import { AppModalBox, type ModalBoxHandle, type ModalBoxProps } from '../../dialogs/AppModalBox';
import type { GallerySection } from '../GallerySection';

const looks: Record<string, Omit<ModalBoxProps, 'children'>> = {
  'Box in the middle': { backdropColor: '#000000', backdropPressToClose: true, backButtonClose: true },
  'Rising to the middle': { entry: 'bottom', backdropColor: '#000000', backButtonClose: true },
  'Sheet to swipe away': {
    position: 'bottom',
    backdropColor: '#000000',
    swipeToClose: true,
    backdropPressToClose: true,
    backButtonClose: true,
  },
  'From the top': { position: 'top', backdropPressToClose: true, backButtonClose: true },
};

function Box({ title, look }: { title: string; look: Omit<ModalBoxProps, 'children'> }) {
  const box = useRef<ModalBoxHandle>(null);
  return (
    <>
      <AppButton buttonNeutral title={title} onPress={() => box.current?.open()} />
      <AppModalBox ref={box} {...look}>
        <View style={{ padding: 20, gap: 12, minWidth: 280 }}>
          <AppText type={TextType.MBOLD}>{title}</AppText>
          <ScrollView style={{ maxHeight: 160 }}>
            {Array.from({ length: 12 }, (_, index) => (
              <AppText key={index} lineHeight={32}>{`Row ${index + 1}`}</AppText>
            ))}
          </ScrollView>
          <AppTextInput placeholder="A note" style={{ padding: 8 }} />
          <AppButton
            buttonNeutral
            title="Ask first"
            onPress={() => AppAlert.show({ title: 'An alert above' })}
          />
          <AppButton buttonNeutral title="Close" onPress={() => box.current?.close()} />
        </View>
      </AppModalBox>
    </>
  );
}

function Boxes() {
  return Object.entries(looks).map(([title, look]) => <Box key={title} title={title} look={look} />);
}

export const boxes: GallerySection = { title: 'Boxes and sheets', Content: Boxes };
