import { useReducer, useRef, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../../core/AppHelper';
import { fireRefreshEvents } from '../../../core/events/refreshEvents';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { readList, readRecord } from '../../../core/lib/readValues';
import type { Navigation } from '../../../core/Navigation';
import { showFailure } from '../../../core/showFailure';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { toModule } from '../../../modules/cards/toModule';
import { navigateToScreen, openOverOwnScreen } from '../../../shell/navigation/NavigationHelper';
import { isOverActivity } from '../../../shell/navigation/openActivities';
import { closeOwnScreen } from '../../../shell/navigation/ownScreen';
import { RouteNames } from '../../../shell/RouteNames';
import { AppButton } from '../../../ui/AppButton';
import { AppText, TextType } from '../../../ui/AppText';
import { AppCheckBox } from '../../../ui/CheckBox';
import { PIIDataProtectionInfo } from '../../../ui/dialogs/PIIDataProtectionInfo';
import { FormScroll } from '../../../ui/FormScroll';
import { LoadingMask } from '../../../ui/LoadingMask';
import { Touchable } from '../../../ui/Touchable';
import { useDraft } from '../../../ui/useDraft';
import { useLeaveConfirmation } from '../../../ui/useLeaveConfirmation';
import type { CoachingRecord } from '../../CoachingAPIHelper';
import { CoachingAddAttachment } from '../CoachingAddAttachment';
import { CoachingAttachmentList } from '../CoachingAttachmentList';
import type { CoachedPerson, KpiSummary } from '../coachedPerson';
import { coachingFiles } from '../coachingFiles';
import { openModuleSelection } from '../modules/openModuleSelection';
import { isContentItem, moduleIdOf } from '../modules/pickedModules';
import { readCoaching, rememberSavedTexts } from '../readCoaching';
import { showCoachingSuccess } from '../showCoachingSuccess';
import { CoachingHeader } from './CoachingHeader';
import { type CoachingMetric, CoachingMetricTypes } from './CoachingMetricTypes';
import { type CoachingAction, CoachingActions, CoachingReducer, type CoachingState } from './CoachingReducer';
import type { LoadedCoaching } from './loadCoaching';
import { MultilineTextInput } from './MultilineTextInput';
import { sendCoaching } from './sendCoaching';

interface CoachingFormProps {
  navigation: Navigation;
  reporteeItem: CoachedPerson;
  kpiMetricSummaryItem?: KpiSummary | null;
  primaryMetricName?: string;
  metricType?: CoachingMetric[];
  isUpdate: boolean;
  loaded: LoadedCoaching;
}

const {
  ADD_STRENGTH,
  ADD_OPPORTUNITY,
  ADD_FEEDBACK,
  TOGGLE_CHECKBOX,
  ADD_OR_REMOVE_ATTACHMENT,
  ADD_COACHING_TO_LEARNER,
  SET_LOADING_STATE,
  CLEAR_ALL,
  EDIT_COACHING,
  GET_PRIMARY_COACHING_SETS,
  GET_MODULE_MAPPING,
  ADD_COACHING_SET,
} = CoachingActions;

const textsOf = ({ session }: CoachingRecord) => ({
  strength: session.coachingStrength,
  opportunity: session.coachingOpportunity,
  feedback: session.coachingTextFeedback,
});

const editOf = (coaching: CoachingRecord): CoachingAction => ({
  type: EDIT_COACHING,
  payload: {
    ...textsOf(coaching),
    // Keep the saved address: `consumableUrl` may only be valid for a while.
    attachments: (coaching.attachments ?? []).flatMap((attachment) =>
      coachingFiles([attachment]).map((file) => ({ ...file, url: attachment.attachmentUrl })),
    ),
    preExistingModules: readList<{ moduleId: number }>(coaching.moduleMapping).map(
      ({ moduleId }) => moduleId,
    ),
  },
});

function createState({ reporteeItem, isUpdate, loaded }: CoachingFormProps): CoachingState {
  const { saved } = loaded;
  const empty: CoachingState = {
    strength: '',
    opportunity: '',
    feedback: '',
    isChecked: false,
    attachmentFiles: [],
    fileToRemove: {},
    showLoadingMask: false,
    coachingData:
      isUpdate && saved
        ? saved
        : {
            coachingId: saved?.coachingId ?? 0,
            coachUserId: AppHelper.getAppUser().userId,
            coacheeUserId: reporteeItem.userId,
            isLive: false,
            coachingReasonId: 0,
          },
    resetModuleProgress: true,
    activeCoachingTypeIndex: 1,
    moduleMapping: [],
    primaryCoachingSets: [],
    trainerAddedCoachingSets: [],
    preExistingModules: [],
  };
  const actions: CoachingAction[] = [
    { type: GET_MODULE_MAPPING, payload: loaded.moduleMapping },
    { type: GET_PRIMARY_COACHING_SETS, payload: loaded.primaryCoachingSets },
    { type: ADD_COACHING_SET, payload: loaded.trainerAddedCoachingSets },
    ...(saved ? [editOf(saved)] : []),
  ];
  return actions.reduce(CoachingReducer, empty);
}

/** What the coach has entered; of files and modules only what identifies them. */
const enteredIn = (state: CoachingState) => [
  state.strength,
  state.opportunity,
  state.feedback,
  ...state.attachmentFiles.map(({ url }) => url),
  ...state.trainerAddedCoachingSets.map(moduleIdOf),
];

/** The draft is JSON: its modules from the older search become objects with rules again. */
function readDraft(text: string): Partial<CoachingState> {
  const draft: Partial<CoachingState> = readRecord(text);
  const added = draft.trainerAddedCoachingSets;
  if (!added) return draft;
  return {
    ...draft,
    trainerAddedCoachingSets: added.map((entry) => (isContentItem(entry) ? entry : toModule(entry))),
  };
}

const isFilled = (text: string | undefined) => Boolean(text?.trim());

const Link = ({ title, onPress }: { title: string; onPress: () => void }) => (
  <Touchable accessibilityRole="link" onPress={onPress} style={styles.link}>
    <AppText type={TextType.SNORMAL} style={styles.linkText}>
      {title}
    </AppText>
  </Touchable>
);

/** The form for a coaching about KPI results, filled with the saved texts and the coach's draft. */
export function CoachingForm(props: CoachingFormProps) {
  const { navigation, reporteeItem, metricType, isUpdate, loaded } = props;
  const subject = [
    reporteeItem.userId,
    loaded.saved?.coachingId,
    ...(metricType ?? []).map(({ metricId }) => metricId),
  ];
  const [first] = useState(() => createState(props));
  // The key contains the saved texts, so that an old draft can't hide what another device has saved since.
  const begunWith = enteredIn(first);
  const draft = useDraft(`coaching on results ${[...subject, ...begunWith]}`);
  const [restored] = useState(() => readDraft(draft.text));
  const entered = useRef(restored);
  const [state, dispatch] = useReducer(CoachingReducer, first, () => ({ ...first, ...entered.current }));
  const { strength, opportunity, feedback, isChecked, attachmentFiles, showLoadingMask } = state;
  const { primaryCoachingSets, trainerAddedCoachingSets } = state;
  const hasChanged =
    isChecked !== first.isChecked || JSON.stringify(enteredIn(state)) !== JSON.stringify(begunWith);
  // Leaving a saved coaching drops the draft: next time, it would look like the saved texts.
  const letGo = useLeaveConfirmation(
    hasChanged,
    undefined,
    // Keep the draft while it is being sent: the server may refuse it.
    () => isUpdate && !showLoadingMask && draft.write(''),
  );
  const { coach, activity } = CurrentLanguage.Language;
  const texts = coach.creation;

  /** Saves the draft, with a coaching that a failed try has created: the next try must not create another. */
  const write = (change: Partial<CoachingState>) => {
    entered.current = { ...entered.current, ...change };
    draft.write(JSON.stringify(entered.current));
  };

  const submit = async () => {
    dispatch({ type: SET_LOADING_STATE, payload: true });
    try {
      const newest = isUpdate && loaded.saved ? await readCoaching(loaded.saved.coachingId) : null;
      // Another device may have saved changes in the meantime: replace only what was changed here.
      const written = newest ? { ...state, ...textsOf(newest), ...entered.current } : state;
      await sendCoaching({
        state: written,
        loaded,
        newest,
        learnerId: reporteeItem.userId,
        metricIds: metricType?.map(({ metricId }) => metricId) ?? loaded.saved?.mappingMetricIds ?? [],
        onCreated: (payload) => {
          dispatch({ type: ADD_COACHING_TO_LEARNER, payload });
          write({ coachingData: payload });
        },
      });
      if (newest) {
        rememberSavedTexts(newest, {
          coachingStrength: written.strength,
          coachingOpportunity: written.opportunity,
          coachingTextFeedback: written.feedback,
        });
      }
    } catch {
      dispatch({ type: SET_LOADING_STATE, payload: false });
      showFailure(coach.failedToCreateCoach);
      return;
    }
    letGo();
    draft.write('');
    const coachUserId = AppHelper.getAppUser().userId;
    dispatch({ type: CLEAR_ALL, payload: { coachUserId, userId: reporteeItem.userId } });
    showCoachingSuccess(isUpdate ? texts.coachingUpdatedSuccessfully : coach.submitCourseMessage);
    fireRefreshEvents('coached');
    if (navigation.isFocused() && !isOverActivity()) navigateToScreen(navigation, RouteNames.HOME_VIEW);
    else closeOwnScreen(navigation);
  };

  const addedCount = trainerAddedCoachingSets.length;
  const setAdded = (modules: typeof trainerAddedCoachingSets) => {
    dispatch({ type: ADD_COACHING_SET, payload: modules });
    write({ trainerAddedCoachingSets: modules });
  };
  const openAdded = () => {
    if (addedCount === 0) {
      openModuleSelection(navigation, trainerAddedCoachingSets, setAdded);
      return;
    }
    openOverOwnScreen(navigation, RouteNames.PREVIEW_OR_ADD_SELECTED_MODULES_VIEW, {
      modules: trainerAddedCoachingSets,
      canAdd: true,
      canEdit: true,
      headerTitle: fillTerms(texts.addModule),
      setModules: setAdded,
    });
  };
  const setFiles = (files: typeof attachmentFiles) => {
    dispatch({ type: ADD_OR_REMOVE_ATTACHMENT, payload: files });
    write({ attachmentFiles: files });
  };
  const canSubmit = isFilled(strength) && isFilled(opportunity) && isFilled(feedback) && isChecked;

  return (
    <View style={styles.page}>
      <FormScroll bounces={false} showsVerticalScrollIndicator={false}>
        <CoachingHeader {...props} />
        <View style={styles.form}>
          <PIIDataProtectionInfo />
          <CoachingMetricTypes metricType={metricType} />
          <MultilineTextInput
            title={texts.strengthTitle}
            icon={SvgAssets.coachingStrength}
            text={strength}
            setText={(payload) => {
              dispatch({ type: ADD_STRENGTH, payload });
              write({ strength: payload });
            }}
            testID="coaching-strength"
          />
          <View style={styles.withLinks}>
            <MultilineTextInput
              title={texts.opportunitiesTitle}
              icon={SvgAssets.coachingOpportunity}
              text={opportunity}
              setText={(payload) => {
                dispatch({ type: ADD_OPPORTUNITY, payload });
                write({ opportunity: payload });
              }}
              testID="coaching-opportunity"
            />
            <View style={styles.links}>
              {primaryCoachingSets.length > 0 && (
                <Link
                  title={`${texts.viewCoachingSet} (${primaryCoachingSets.length})`}
                  onPress={() =>
                    openOverOwnScreen(navigation, RouteNames.PREVIEW_OR_ADD_SELECTED_MODULES_VIEW, {
                      modules: primaryCoachingSets,
                      headerTitle: texts.viewPrimaryCoaching,
                    })
                  }
                />
              )}
              <Link
                title={
                  addedCount > 0
                    ? `${fillTerms(texts.viewOrAddModule)} (${addedCount})`
                    : fillTerms(texts.addModules)
                }
                onPress={openAdded}
              />
            </View>
          </View>
          <MultilineTextInput
            title={texts.feedbackTitle}
            height={85}
            text={feedback}
            setText={(payload) => {
              dispatch({ type: ADD_FEEDBACK, payload });
              write({ feedback: payload });
            }}
            testID="coaching-feedback"
          />
          <CoachingAddAttachment attachmentFiles={attachmentFiles} setAttachmentFiles={setFiles} />
          {attachmentFiles.length > 0 && (
            <CoachingAttachmentList
              attachmentFiles={attachmentFiles}
              setAttachmentFiles={setFiles}
              navigation={navigation}
            />
          )}
          <AppCheckBox
            isChecked={isChecked}
            onPress={(before) => dispatch({ type: TOGGLE_CHECKBOX, payload: !before })}
            checkBoxColor={Theme.PRIMARYCOLOR}
            rightText={`${texts.confirmationCheckbox} ${reporteeItem.userName ?? ''}`}
            numberOfLines
            testID="coaching-confirmation"
          />
          <AppButton
            buttonNeutral
            title={activity.quiz.submit}
            disabled={!canSubmit || showLoadingMask}
            onPress={submit}
            containerStyle={!canSubmit && styles.off}
            textStyle={!canSubmit && styles.offText}
            testID="coaching-submit"
          />
        </View>
      </FormScroll>
      {showLoadingMask && <LoadingMask style={styles.mask} />}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1 },
  form: { padding: 16, gap: 20 },
  withLinks: { gap: 4 },
  links: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 20 },
  link: { minHeight: 36, justifyContent: 'center' },
  linkText: { color: Theme.PRIMARYCOLOR, textDecorationLine: 'underline' },
  off: { backgroundColor: 'rgba(0, 0, 0, 0.06)' },
  offText: { color: 'rgba(0, 0, 0, 0.35)' },
  mask: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    backgroundColor: Theme.OVERLAY_BACKGROUND_COLOR,
  },
});
