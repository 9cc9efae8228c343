import { type ComponentRef, type RefObject, useEffect, useRef, useState } from 'react';
import { type TextInput, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AppTextInput } from '../../ui/AppTextInput';
import { AppView } from '../../ui/AppView';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { OverlayModalBox } from '../../ui/dialogs/OverlayModalBox';
import { FormScroll } from '../../ui/FormScroll';
import { AppImage } from '../../ui/pictures/AppImage';
import { Spinner } from '../../ui/Spinner';
import { Touchable } from '../../ui/Touchable';
import { useCorrectedSend } from '../../ui/useCorrectedSend';
import { useDraft } from '../../ui/useDraft';
import { useRestartConfirmation } from '../../ui/useLeaveConfirmation';
import type { ArtifactReview } from './ArtifactsAPIHelper';

interface ArtifactRateAndCommentPopupProps {
  moduleId: number | string;
  forwardedRef: RefObject<ModalBoxHandle | null>;
  currentUserResponse?: ArtifactReview;
  /** The learner can't rate the item yet. */
  isDisabled: boolean;
  isSending: boolean;
  /** Resolves with whether the server has taken the rating. */
  addArtifactRatingAndComment: (rating: number, comment: string) => Promise<boolean>;
  onClose: () => void;
}

const STARS = [1, 2, 3, 4, 5];
const LONGEST = 3000;
const pulse = {
  0: { transform: [{ scale: 1 }] },
  0.5: { transform: [{ scale: 1.15 }] },
  1: { transform: [{ scale: 1 }] },
};

interface StarProps {
  number: number;
  isFilled: boolean;
  isDisabled: boolean;
  isPale: boolean;
  onPress: () => void;
}

const Star = ({ number, isFilled, isDisabled, isPale, onPress }: StarProps) => (
  <Touchable
    touchableNeutral
    disabled={isDisabled}
    onPress={onPress}
    accessibilityLabel={`${number} / ${STARS.length}`}
    aria-selected={isFilled}
    testID={`rate-${number}`}
    style={[styles.star, isPale && styles.pale]}
  >
    <AppView key={String(isFilled)} animate={isFilled} animation={pulse} duration={300} easing="ease-in-out">
      <AppImage
        fontIcon
        renderOnlyIcon
        source={isFilled ? ImageAssets.rating : ImageAssets.ratingUnFilled}
        size={30}
        tintColor={isFilled ? CurrentTheme.Theme.WARNING : CurrentTheme.Theme.BLACK}
      />
    </AppView>
  </Touchable>
);

/** Asks for a rating and a comment, or shows those that the learner gave earlier. */
export function ArtifactRateAndCommentPopup(props: ArtifactRateAndCommentPopupProps) {
  const { forwardedRef, currentUserResponse: own, isDisabled, isSending } = props;
  const [rating, setRating] = useState(own?.rating ?? 0);
  const draft = useDraft(`rating ${props.moduleId}`);
  const [isOpen, setOpen] = useState(false);
  useRestartConfirmation(isOpen && draft.text.trim() !== '');
  useEffect(() => {
    if (own) setRating(own.rating);
  }, [own]);
  const isRated = Boolean(own?.rating);
  const comment = own?.comments || (isRated ? '' : draft.text);
  const isPale = isDisabled && !isRated;
  const canWrite = !own?.comments && !isRated && !isPale && !isSending;
  const { artifact, common, module } = CurrentLanguage.Language;
  const { GREY4, PRIMARYCOLOR } = CurrentTheme.Theme;
  const canSend = rating > 0 && !isPale && !isSending;
  const submit = async () => {
    if (await props.addArtifactRatingAndComment(rating, comment)) draft.write('');
  };
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  const submitCorrected = useCorrectedSend(field, () => void submit());
  return (
    <OverlayModalBox
      ref={forwardedRef}
      backdropColor={CurrentTheme.Theme.BLACK}
      backButtonClose={!isSending}
      backdropPressToClose={!isSending}
      swipeToClose={!isSending}
      onOpen={() => setOpen(true)}
      onClose={() => {
        setOpen(false);
        props.onClose();
      }}
      style={styles.card}
    >
      <FormScroll bounces={false} contentContainerStyle={styles.form}>
        <AppText type={TextType.LBOLD} accessibilityRole="header" style={styles.heading}>
          {artifact.awesome}
        </AppText>
        <AppText style={styles.centered}>{artifact.hopeYouEnjoyThat}</AppText>
        <AppText type={TextType.SEMIBOLD} style={styles.label}>
          {artifact.giveYourRating}
        </AppText>
        <View style={styles.stars}>
          {STARS.map((number) => (
            <Star
              key={number}
              number={number}
              isFilled={!isPale && number <= rating}
              isPale={isPale}
              isDisabled={isRated || isPale || isSending}
              onPress={() => setRating(number)}
            />
          ))}
        </View>
        <AppText type={TextType.SEMIBOLD} style={styles.label}>
          {artifact.addCommentOptional}
        </AppText>
        <AppTextInput
          ref={field}
          multiline
          autoCorrect
          value={comment}
          onChangeText={draft.write}
          editable={canWrite}
          maxLength={LONGEST}
          aria-label={artifact.addCommentOptional}
          testID="rate-comment"
          style={[styles.comment, !canWrite && styles.readOnly, isPale && styles.greyed]}
        />
        <View style={styles.buttons}>
          {isSending && <Spinner color={PRIMARYCOLOR} />}
          <Touchable
            onPress={() => forwardedRef.current?.close()}
            disabled={isSending}
            style={styles.button}
            testID="rate-later"
          >
            <AppText uppercase type={TextType.SEMIBOLD} style={{ color: isSending ? GREY4 : PRIMARYCOLOR }}>
              {isRated ? common.closeText : module.laterText}
            </AppText>
          </Touchable>
          {!isRated && (
            <Touchable
              onPress={submitCorrected}
              disabled={!canSend}
              style={styles.button}
              testID="rate-submit"
            >
              <AppText uppercase type={TextType.SEMIBOLD} style={{ color: canSend ? PRIMARYCOLOR : GREY4 }}>
                {common.submit}
              </AppText>
            </Touchable>
          )}
        </View>
      </FormScroll>
    </OverlayModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { width: '80%', maxWidth: 480, maxHeight: '96%' },
  form: { padding: 20, paddingBottom: 8 },
  heading: { textAlign: 'center', color: Theme.PRIMARYCOLOR },
  centered: { textAlign: 'center', color: Theme.TEXTCOLOR },
  label: { marginTop: 16, marginBottom: 6, color: Theme.TEXTCOLOR },
  stars: { flexDirection: 'row', justifyContent: 'space-between', maxWidth: 260 },
  star: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  pale: { opacity: 0.2 },
  comment: {
    minHeight: 100,
    maxHeight: 180,
    padding: 10,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Theme.BORDER,
    textAlignVertical: 'top',
    outlineColor: Theme.PRIMARYCOLOR,
    color: Theme.TEXTCOLOR,
  },
  readOnly: { color: Theme.TEXTCOLORTWO },
  greyed: { backgroundColor: Theme.GREY9, borderColor: Theme.GREY4 },
  buttons: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', marginTop: 8 },
  button: { minWidth: 44, height: 44, justifyContent: 'center', paddingHorizontal: 12 },
});
