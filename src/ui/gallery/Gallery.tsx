import { ScrollView, View } from 'react-native';
import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { themes } from '../../core/theme/themes';
import { buildSettings } from '../../platform/buildSettings';
import { layoutDirection } from '../../platform/layoutDirection';
import { AppText, TextType } from '../AppText';
import { Touchable } from '../Touchable';
import type { GallerySection } from './GallerySection';
import { sections } from './sections';

/** Reloads the page with another setting: styles are built only once. */
function restartWith(setting: string, value: string) {
  const address = new URL(window.location.href);
  address.searchParams.set(`run.${setting}`, value);
  window.location.assign(address);
}

function turnAround() {
  layoutDirection.setRTL(!LocalesHelper.isRTL());
  window.location.reload();
}

function Choice({ title, isChosen, onPress }: { title: string; isChosen: boolean; onPress: () => void }) {
  return (
    <Touchable onPress={onPress} style={[styles.choice, isChosen && styles.chosen]}>
      <AppText type={TextType.SSEMIBOLD} style={isChosen ? styles.chosenLabel : styles.choiceLabel}>
        {title}
      </AppText>
    </Touchable>
  );
}

/** Every control in all its states, in any theme and direction. For development, in a browser. */
export function Gallery({ more = [] }: { more?: GallerySection[] }) {
  const platform = buildSettings.PLATFORM === 'ios' ? 'ios' : 'android';
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.content}>
      <View style={styles.choices}>
        {Object.keys(themes).map((name) => (
          <Choice
            key={name}
            title={name}
            isChosen={name === buildSettings.THEME_NAME}
            onPress={() => restartWith('THEME_NAME', name)}
          />
        ))}
      </View>
      <View style={styles.choices}>
        {['android', 'ios'].map((name) => (
          <Choice
            key={name}
            title={name}
            isChosen={name === platform}
            onPress={() => restartWith('PLATFORM', name)}
          />
        ))}
        <Choice title="right to left" isChosen={LocalesHelper.isRTL()} onPress={turnAround} />
      </View>
      {[...sections, ...more].map(({ title, Content }) => (
        <View key={title} style={styles.section}>
          <AppText type={TextType.LBOLD} accessibilityRole="header">
            {title}
          </AppText>
          <Content />
        </View>
      ))}
    </ScrollView>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  content: { padding: 16, gap: 16 },
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  choice: { paddingHorizontal: 12, paddingVertical: 8, borderRadius: 16, backgroundColor: Theme.GREY2 },
  chosen: { backgroundColor: Theme.PRIMARYCOLOR },
  choiceLabel: { color: Theme.TEXTCOLOR },
  chosenLabel: { color: Theme.WHITE },
  section: { gap: 12, padding: 16, borderRadius: 12, backgroundColor: Theme.WHITE },
});
