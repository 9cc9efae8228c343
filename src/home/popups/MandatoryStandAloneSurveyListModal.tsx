import type { Ref } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { loadable } from '../../shell/loadable';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BoxButton } from '../../ui/dialogs/BoxButton';
import type { PendingEvaluation } from './requests';

const PendingStandaloneSurveyList = loadable(
  async () =>
    (await import('../../manager/evaluations/surveys/PendingStandaloneSurveyList'))
      .PendingStandaloneSurveyList,
);

interface MandatoryStandAloneSurveyListModalProps {
  forwardedRef: Ref<ModalBoxHandle>;
  /** Called when a survey is about to open, or when the learner puts all of them off. */
  onClose: () => void;
  mandatoryStandaloneSurveys: PendingEvaluation[];
  navigation: Navigation;
  /** Called when the learner leaves an opened survey. */
  onCloseSurvey?: () => void;
}

/** The surveys that the learner has to take. They can take one now, or put all off. */
export function MandatoryStandAloneSurveyListModal(props: MandatoryStandAloneSurveyListModalProps) {
  const { forwardedRef, onClose, mandatoryStandaloneSurveys, navigation, onCloseSurvey } = props;
  // `minHeight` wins over `maxHeight`: a fixed value would push the button off a phone in landscape.
  const minHeight = Math.min(485, useWindowDimensions().height * 0.9);
  const { peopleEvaluation } = CurrentLanguage.Language;
  const { firstName, lastName } = AppHelper.getAppUser();
  return (
    <AppModalBox
      ref={forwardedRef}
      backdropColor={CurrentTheme.Theme.BLACK}
      style={[styles.box, { minHeight }]}
    >
      <View style={styles.header}>
        <AppText type={TextType.SMEDIUM} numberOfLines={3} accessibilityRole="header" style={styles.title}>
          {fillTerms(peopleEvaluation.mandatoryModuleTitle, {
            username: `${firstName} ${lastName}`,
          })}
        </AppText>
      </View>
      <View style={styles.list}>
        <PendingStandaloneSurveyList
          isFromModal
          standaloneSurveys={mandatoryStandaloneSurveys}
          navigation={navigation}
          onPressTakeSurvey={onClose}
          onCloseSurvey={onCloseSurvey}
        />
      </View>
      <View style={styles.foot}>
        <BoxButton
          title={peopleEvaluation.remindMeLater}
          onPress={onClose}
          testID="mandatory-surveys-later"
        />
      </View>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '95%', maxWidth: 560, maxHeight: '90%', overflow: 'hidden' },
  header: { padding: 16, backgroundColor: Theme.PALEGREY },
  title: { color: Theme.TEXTCOLOR },
  list: { flexGrow: 1, flexShrink: 1 },
  foot: { flexDirection: 'row', margin: 16 },
});
