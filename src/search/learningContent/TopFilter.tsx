import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppButton } from '../../ui/AppButton';
import { TextType } from '../../ui/AppText';
import type { ContentCount } from './LearningContentHelper';

export type TopFilterId = 'allSelected' | 'moduleSelected' | 'artifactSelected';

interface TopFilterProps {
  contentCount: Partial<ContentCount>;
  moduleSelected: boolean;
  artifactSelected: boolean;
  isModulesAvailable: boolean;
  isArtefactsAvailable: boolean;
  shouldShowAll?: boolean;
  onPress: (id: TopFilterId) => void;
}

interface KindButtonProps {
  id: TopFilterId;
  term: string;
  count: number;
  isOn: boolean;
  onPress: TopFilterProps['onPress'];
}

function KindButton({ id, term, count, isOn, onPress }: KindButtonProps) {
  const { PRIMARYCOLOR, MYSKILLGREY, MODULE_SURVEY_COLOR } = CurrentTheme.Theme;
  const isMarked = isOn && count > 0;
  return (
    <AppButton
      buttonNeutral
      title={`${fillTerms(term)} (${count})`}
      // A type that is off can be switched on again even if its count is 0: it may not have been counted.
      disabled={isOn && count === 0}
      onPress={() => onPress(id)}
      testID={id}
      aria-selected={isMarked}
      textType={TextType.SMEDIUM}
      textStyle={{ color: isMarked ? PRIMARYCOLOR : MYSKILLGREY }}
      image={isMarked ? ImageAssets.tickSVG2 : undefined}
      fontIcon
      size={16}
      tintColor={MODULE_SURVEY_COLOR}
      containerStyle={[
        styles.button,
        { backgroundColor: isMarked ? AppHelper.addAlphaToColor(PRIMARYCOLOR, 0.12) : '#0000001F' },
      ]}
    />
  );
}

/** Buttons to show or hide modules and content items, with the number of results of each. */
export function TopFilter(props: TopFilterProps) {
  const { moduleSelected, artifactSelected, onPress } = props;
  const { moduleCount = 0, artifactCount = 0 } = props.contentCount;
  const { terms } = CurrentLanguage.Language;
  return (
    <View style={styles.row}>
      {props.shouldShowAll && (
        <KindButton
          id="allSelected"
          term={terms.all}
          count={moduleCount + artifactCount}
          isOn={moduleSelected && artifactSelected}
          onPress={onPress}
        />
      )}
      {props.isModulesAvailable && (
        <KindButton
          id="moduleSelected"
          term={terms.modules}
          count={moduleCount}
          isOn={moduleSelected}
          onPress={onPress}
        />
      )}
      {props.isArtefactsAvailable && (
        <KindButton
          id="artifactSelected"
          term={terms.artefacts}
          count={artifactCount}
          isOn={artifactSelected}
          onPress={onPress}
        />
      )}
    </View>
  );
}

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', gap: 8, paddingHorizontal: 12, paddingVertical: 8 },
  button: { minHeight: 34, borderRadius: 17, paddingHorizontal: 12, elevation: 0, shadowOpacity: 0 },
});
