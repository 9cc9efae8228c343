import { type Ref, useRef, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showFailureBriefly } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { readableOn } from '../../core/theme/readableOn';
import type { SvgAsset } from '../../core/theme/SvgAssets';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { useOwnBox } from '../../ui/dialogs/useOwnBox';
import { AppSVG } from '../../ui/pictures/AppSVG';
import type { CompetencyLevel } from '../skillRequests';
import { AssessmentSheet } from './AssessmentSheet';
import { RatingBar } from './RatingBar';
import { saveUserSelfAssessment } from './requests';

interface SkillAssessmentActionPopupProps {
  ref?: Ref<ModalBoxHandle>;
  image?: SvgAsset;
  headingText: string;
  infoText?: string;
  warningText?: string;
  primaryButtonText: string;
  onPressPrimaryButton?: () => void;
  secondaryButtonText: string;
  onPressSecondaryButton: () => void;
  /** Colour of the primary button, and of the secondary one's text. */
  themeColor: string;
  /** The caller is still working on a press: both buttons are disabled. */
  isBusy?: boolean;
  /** Called once the sheet has closed. Only then can another sheet open. */
  onClosed?: () => void;
  /** Shows a rating bar for `skill`. The primary button then saves the rating and closes the sheet. */
  isSelfRating?: boolean;
  skill?: { skillId: number; name: string };
  competencyLevels?: readonly CompetencyLevel[];
  /** Called once the server has the rating. */
  onSaveSelfRating?: () => void;
  /** Called once the sheet has closed after that. If it was closed before the reply, this isn't called. */
  onRatingClosed?: () => void;
}

/** Asks the learner to confirm something, or to rate one of their skills. */
export function SkillAssessmentActionPopup(props: SkillAssessmentActionPopupProps) {
  const { ref, isSelfRating = false, skill, competencyLevels = [], themeColor } = props;
  const sheet = useOwnBox(ref);
  const [rating, setRating] = useState(0);
  const [isSaving, setIsSaving] = useState(false);
  const isSaved = useRef(false);
  const closings = useRef(0);

  const save = async () => {
    if (!skill) return;
    setIsSaving(true);
    const before = closings.current;
    try {
      await saveUserSelfAssessment([{ skillId: skill.skillId, competencyLevel: rating }]);
      // A tapped notification may have closed the sheet, and the learner reopened it for another skill.
      if (sheet.current && closings.current === before) {
        isSaved.current = true;
        sheet.current.close();
      }
      props.onSaveSelfRating?.();
    } catch {
      showFailureBriefly(CurrentLanguage.Language.common.alert.somethingWentWrong);
    } finally {
      setIsSaving(false);
    }
  };
  const handleClosed = () => {
    const wasSaved = isSaved.current;
    isSaved.current = false;
    closings.current += 1;
    setRating(0);
    props.onClosed?.();
    if (wasSaved) props.onRatingClosed?.();
  };

  const isBusy = isSaving || Boolean(props.isBusy);
  const isOff = isBusy || (isSelfRating && rating === 0);
  const { PALEGREYTHREE, PALEGREYFOUR, WHITE } = CurrentTheme.Theme;
  return (
    <AssessmentSheet
      ref={sheet}
      backButtonClose={!isBusy}
      backdropPressToClose={!isBusy}
      onClosed={handleClosed}
    >
      <ScrollView contentContainerStyle={styles.content}>
        {props.image && <AppSVG source={props.image} width={88} height={88} containerStyle={styles.image} />}
        <View>
          <AppText type={TextType.MSEMIBOLD} accessibilityRole="header" style={styles.heading}>
            {props.headingText}
          </AppText>
          {isSelfRating && (
            <AppText type={TextType.SNORMAL} style={styles.text}>
              {CurrentLanguage.Language.mySkills.rateYourSkill}
            </AppText>
          )}
        </View>
        {isSelfRating && skill && (
          <RatingBar
            name={skill.name}
            competencyLevels={competencyLevels}
            isShadow={false}
            saveSelfRating={setRating}
          />
        )}
        {props.infoText && <AppText style={styles.text}>{props.infoText}</AppText>}
        {props.warningText && <AppText style={styles.text}>{props.warningText}</AppText>}
      </ScrollView>
      <AppButton
        buttonNeutral
        title={props.primaryButtonText}
        onPress={isSelfRating ? save : () => props.onPressPrimaryButton?.()}
        disabled={isOff}
        showSpinner={isBusy}
        touchableStyle={styles.buttonArea}
        containerStyle={[styles.button, { backgroundColor: isOff ? PALEGREYTHREE : themeColor }]}
        textStyle={{ color: isOff ? PALEGREYFOUR : readableOn(themeColor) }}
      />
      <AppButton
        buttonNeutral
        title={props.secondaryButtonText}
        onPress={() => props.onPressSecondaryButton()}
        disabled={isBusy}
        touchableStyle={styles.buttonArea}
        containerStyle={[styles.button, styles.outlined]}
        textStyle={{ color: readableOn(WHITE, themeColor) }}
      />
    </AssessmentSheet>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  content: { gap: 12, paddingBottom: 16 },
  image: { alignSelf: 'center' },
  heading: { textAlign: 'center', color: Theme.TEXTCOLOR },
  text: { textAlign: 'center', color: Theme.TEXTCOLORTWO },
  buttonArea: { width: '90%', alignSelf: 'center', marginTop: 8, borderRadius: 8 },
  button: { height: 45, borderRadius: 8, elevation: 0, shadowOpacity: 0 },
  outlined: { borderWidth: 1, borderColor: Theme.BORDER, backgroundColor: Theme.WHITE },
});
