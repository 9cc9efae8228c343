import { View } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import { AppButton } from '../ui/AppButton';
import { TextType } from '../ui/AppText';
import type { LearningKind } from './learningKind';

interface RenderTopFilterProps {
  isModulesAvailable: boolean;
  isArtefactAvailable: boolean;
  moduleSelected: boolean;
  artefactSelected: boolean;
  onPress: (kind: LearningKind) => void;
  buttonHeight?: number;
}

interface KindButtonProps {
  height: number;
  title: string;
  isSelected: boolean;
  onPress: () => void;
}

const KindButton = ({ title, isSelected, height, onPress }: KindButtonProps) => (
  <AppButton
    buttonNeutral
    title={fillTerms(title)}
    onPress={onPress}
    testID="filter-button"
    aria-selected={isSelected}
    textType={TextType.SBOLD}
    textStyle={isSelected ? styles.selectedText : styles.text}
    containerStyle={[styles.button, { height, borderRadius: height / 2 }, isSelected && styles.selected]}
  />
);

/** Switches a skill's list between modules and content items. */
export function RenderTopFilter(props: RenderTopFilterProps) {
  const { terms } = CurrentLanguage.Language;
  const { buttonHeight: height = 32 } = props;
  return (
    <View style={styles.row}>
      {props.isModulesAvailable && (
        <KindButton
          height={height}
          title={terms.modules}
          isSelected={props.moduleSelected}
          onPress={() => props.onPress('modules')}
        />
      )}
      {props.isArtefactAvailable && (
        <KindButton
          height={height}
          title={terms.artefacts}
          isSelected={props.artefactSelected}
          onPress={() => props.onPress('artefacts')}
        />
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 12 },
  button: {
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: Theme.WHITE,
    backgroundColor: '#0000001F',
    elevation: 0,
    shadowOpacity: 0,
  },
  selected: { backgroundColor: Theme.PRIMARYCOLOR },
  text: { color: Theme.MYSKILLGREY },
  selectedText: { color: Theme.WHITE },
});
