import { LinearGradient } from 'expo-linear-gradient';
import { type Ref, useRef } from 'react';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppText, TextType } from '../../../ui/AppText';
import { READING_WIDTH } from '../../../ui/columns';
import { AppModalBox, type ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { AppImage } from '../../../ui/pictures/AppImage';
import { ModuleGrid } from './ModuleGrid';
import { ModuleToPick } from './ModuleToPick';
import type { PickedModule } from './pickedModules';

interface ModuleSelectionPreviewProps {
  forwardedRef: Ref<ModalBoxHandle>;
  selection: PickedModule[];
  navigation: Navigation;
  onRemove: (entry: PickedModule) => void;
  onClose: (hasChanged: boolean) => void;
}

/** The modules picked so far; the coach can remove some here. */
export function ModuleSelectionPreview(props: ModuleSelectionPreviewProps) {
  const { forwardedRef, selection, navigation, onRemove, onClose } = props;
  const hasChanged = useRef(false);
  const { common } = CurrentLanguage.Language;
  const close = () => {
    onClose(hasChanged.current);
    hasChanged.current = false;
  };
  return (
    <AppModalBox ref={forwardedRef} backdropColor={Theme.BLACK} backdropOpacity={0.4} style={styles.box}>
      <LinearGradient
        colors={['#6A1CA61F', '#6A1CA600']}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0 }}
        style={styles.header}
      >
        <AppText type={TextType.BOLD} accessibilityRole="header" style={styles.title}>
          {common.preview}
        </AppText>
        <AppImage
          fontIcon
          source={ImageAssets.wrongUnFilledSVG}
          size={24}
          tintColor={Theme.BLACK}
          accessibilityLabel={common.closeText}
          touchBounds={{ top: 10, bottom: 10, left: 10, right: 10 }}
          onPress={close}
          testID="module-preview-close"
        />
      </LinearGradient>
      <ModuleGrid
        items={selection}
        renderItem={({ item }) => (
          <ModuleToPick
            entry={item}
            navigation={navigation}
            isPreview
            onPress={() => {
              hasChanged.current = true;
              onRemove(item);
            }}
          />
        )}
      />
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '98%', maxWidth: READING_WIDTH, height: '90%', overflow: 'hidden' },
  header: { flexDirection: 'row', alignItems: 'center', padding: 16 },
  title: { flex: 1, color: Theme.BLACK },
});
