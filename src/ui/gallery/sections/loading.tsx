import { useState } from 'react';
import { View } from 'react-native';
import { AppButton } from '../../AppButton';
import { AppText } from '../../AppText';
import { AppView } from '../../AppView';
import { type AnimationName, animations } from '../../animations';
import { LoadingMask } from '../../LoadingMask';
import type { GallerySection } from '../GallerySection';

function Loading() {
  const [played, setPlayed] = useState<{ name: AnimationName; round: number }>({ name: 'fadeIn', round: 0 });
  return (
    <>
      <View style={{ height: 120 }}>
        <LoadingMask text="Loading your journey" />
      </View>
      <AppView key={played.round} animate animation={played.name} duration={600}>
        <AppText>{`Moving: ${played.name}`}</AppText>
      </AppView>
      <View style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 8 }}>
        {(Object.keys(animations) as AnimationName[]).map((name) => (
          <AppButton
            key={name}
            buttonNeutral
            title={name}
            onPress={() => setPlayed({ name, round: played.round + 1 })}
          />
        ))}
      </View>
    </>
  );
}

export const loading: GallerySection = { title: 'Loading and motion', Content: Loading };
