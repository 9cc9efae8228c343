import { type Ref, use } from 'react';
import { Easing, View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { Utilities } from '../../../core/utilities/Utilities';
import { AppText, TextType } from '../../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { AppEmptyDataView } from '../../../ui/EmptyDataView';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../../ui/lists/List';
import { Touchable } from '../../../ui/Touchable';
import { type CoachedSkill, PerformanceCoachingContext, skillNameOf } from './PerformanceCoachingContext';

interface SkillDropDownModalProps {
  forwardedRef: Ref<ModalBoxHandle>;
  dropDownOptions: CoachedSkill[];
  onSelect: (skill: CoachedSkill) => void;
}

const Separator = () => <View style={styles.separator} />;

/** Every skill of the organisation that is not in the list yet. */
export function SkillDropDownModal({ forwardedRef, dropDownOptions, onSelect }: SkillDropDownModalProps) {
  const { allSkillsState, retryAllSkills } = use(PerformanceCoachingContext);
  return (
    <AppModalBox
      ref={forwardedRef}
      swipeToClose
      backButtonClose
      backdropPressToClose
      animationDuration={250}
      easing={Easing.elastic(0.5)}
      backdropOpacity={0.3}
      style={styles.box}
    >
      <DataFetchAndDisplayPattern
        loadingState={allSkillsState}
        retry={retryAllSkills}
        showData={() =>
          dropDownOptions.length === 0 ? (
            <AppEmptyDataView text={fillTerms(CurrentLanguage.Language.coach.skillsEmptyText)} />
          ) : (
            <List
              items={dropDownOptions}
              keyExtractor={({ skillId }) => String(skillId)}
              ItemSeparatorComponent={Separator}
              renderItem={({ item }) => (
                <Touchable onPress={() => onSelect(item)} style={styles.option}>
                  <AppText type={TextType.NORMAL} numberOfLines={1} style={styles.name}>
                    {Utilities.capitalizeFirstLetter(skillNameOf(item))}
                  </AppText>
                </Touchable>
              )}
            />
          )
        }
      />
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '80%', maxWidth: 480, height: '83%', borderRadius: 5 },
  option: { height: 55, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 16 },
  name: { color: Theme.BLACK },
  separator: { height: 1, backgroundColor: Theme.BORDER4 },
});
