import { NavigationContainer, NavigationIndependentTree } from '@react-navigation/native';
import { useMemo, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { showSnackbar } from '../../core/notices';
import { StackScreenHeader } from '../../shell/navigation/headers/StackScreenHeader';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { MySkillExperienceView } from './MySkillExperienceView';

/** No screen uses `MySkillExperienceView` yet, so the gallery shows it with the header that it needs. */
export function SkillExperiencePreview({ variant }: { variant: 'classic' | 'proficiency' }) {
  // The cards calculate their width from the window, so the preview has to be as wide.
  const { width } = useWindowDimensions();
  const [params, setParams] = useState({ skillId: 13, title: `Skill experience, ${variant}` });
  const navigation = useMemo(
    () =>
      fakeNavigation({
        setParams: (more: object) => setParams((held) => ({ ...held, ...more })),
        setOptions: () => undefined,
        goBack: () => showSnackbar({ text: 'Back' }),
        navigate: (name: string) => showSnackbar({ text: name }),
      }),
    [],
  );
  const route = { key: variant, name: variant, params };
  return (
    <View style={{ width, height: 700, alignSelf: 'center' }}>
      <NavigationIndependentTree>
        <NavigationContainer>
          <StackScreenHeader navigation={navigation} route={route} />
          <MySkillExperienceView navigation={navigation} route={route} variant={variant} />
        </NavigationContainer>
      </NavigationIndependentTree>
    </View>
  );
}
