import { View } from 'react-native';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppButton, ButtonTypes } from '../../AppButton';
import { AppText } from '../../AppText';
import { Touchable } from '../../Touchable';
import type { GallerySection } from '../GallerySection';

const nothing = () => {};
const types = Object.entries(ButtonTypes);

function Buttons() {
  return (
    <>
      {types.map(([name, type]) => (
        <AppButton key={name} buttonNeutral title={name} type={type} onPress={nothing} />
      ))}
      <AppButton buttonNeutral disabled title="Disabled" onPress={nothing} />
      <AppButton buttonNeutral showSpinner spinnerColor="#FFFFFF" title="Sending" onPress={nothing} />
      <AppButton
        buttonNeutral
        fontIcon
        image={ImageAssets.backSVG}
        size={18}
        tintColor="#FFFFFF"
        directionSense
        title="With a glyph"
        onPress={nothing}
      />
      <AppButton buttonNeutral title="A very long title that does not fit on one line" onPress={nothing} />
      <AppButton title="Plain" onPress={nothing} />
      <AppButton title="Plain, disabled" disabled onPress={nothing} />
      <View style={{ flexDirection: 'row', gap: 8 }}>
        <Touchable onPress={nothing} style={{ padding: 12 }}>
          <AppText>Touchable</AppText>
        </Touchable>
        <Touchable onPress={nothing} highlight style={{ padding: 12 }}>
          <AppText>Highlight</AppText>
        </Touchable>
        <Touchable onPress={nothing} touchableNeutral style={{ padding: 12 }}>
          <AppText>Neutral</AppText>
        </Touchable>
      </View>
    </>
  );
}

export const buttons: GallerySection = { title: 'Buttons', Content: Buttons };
