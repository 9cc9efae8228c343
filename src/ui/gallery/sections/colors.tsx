import { View } from 'react-native';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../AppText';
import type { GallerySection } from '../GallerySection';

function Colors() {
  return (
    <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 8 }}>
      {Object.entries(CurrentTheme.Theme).map(([key, value]) => (
        <View key={key} style={{ width: 104 }}>
          <View
            style={{
              height: 32,
              borderRadius: 6,
              flexDirection: 'row',
              overflow: 'hidden',
              borderWidth: 1,
              borderColor: '#0000001A',
            }}
          >
            {([value].flat() as string[]).map((color) => (
              <View key={color} style={{ flex: 1, backgroundColor: color }} />
            ))}
          </View>
          <AppText type={TextType.XXSNORMAL} numberOfLines={2}>
            {key}
          </AppText>
        </View>
      ))}
    </View>
  );
}

export const colors: GallerySection = { title: 'Colours', Content: Colors };
