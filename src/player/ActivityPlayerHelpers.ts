import { AppHelper } from '../core/AppHelper';
import { AppEvents } from '../core/events/AppEvents';
import { CurrentLanguage, getRequiredLanguages } from '../core/languages/CurrentLanguage';
import { readList } from '../core/lib/readValues';
import { isNo } from '../core/requests/failures';
import { ApplicationSettingsHelper } from '../core/settings/ApplicationSettingsHelper';
import { showFailure } from '../core/showFailure';
import { logFailure } from '../models/logFailure';
import type { ContentLanguageOption } from '../ui/dialogs/ActivityLanguageChangeModal';
import { DIRECTION_OFFSET, SCROLL_DIRECTION, type ScrollDirection } from './activityLayout';

interface Answerable {
  isAnswered(): boolean;
}

/** Functions that several activity players use. */
export const ActivityPlayerHelpers = {
  /** The languages in which the organisation offers content, by key. */
  getAllSupportedLanguagesForActivities(): Map<string, ContentLanguageOption> {
    const languages = getRequiredLanguages(readList(ApplicationSettingsHelper.getContentLanguages));
    return new Map(languages.map(({ key, label }) => [key, { id: key, label }]));
  },

  /** The languages in which an activity exists, as far as the organisation offers them. */
  getActivityAvailableLanguages(
    variants?: readonly { contentLanguage?: string }[] | null,
  ): ContentLanguageOption[] {
    const supported = ActivityPlayerHelpers.getAllSupportedLanguagesForActivities();
    return (variants ?? []).flatMap(({ contentLanguage }) => supported.get(contentLanguage ?? '') ?? []);
  },

  getDefaultLanguage: () => 'en',

  getAnsweredAndUnAnsweredQuestions<Answer extends Answerable>(
    answers: readonly Answer[],
  ): [answered: Answer[], unanswered: Answer[]] {
    return [
      answers.filter((answer) => answer.isAnswered()),
      answers.filter((answer) => !answer.isAnswered()),
    ];
  },

  /** The positions of the unanswered questions, counted from 1. */
  getUnansweredQuestions: (answers: readonly Answerable[]): number[] =>
    answers.flatMap((answer, index) => (answer.isAnswered() ? [] : index + 1)),

  /** The file picker's options: each one that is true hides a source of files. */
  getAssignmentFilePickerOptions(isAttachmentAllowed: boolean, isWebCameraAllowed: boolean) {
    if (!isAttachmentAllowed && !isWebCameraAllowed) return {};
    const isCameraOnly = !isAttachmentAllowed;
    return {
      hideCamera: !(isAttachmentAllowed && isWebCameraAllowed),
      hideVideo: !isWebCameraAllowed,
      hideAudio: !isWebCameraAllowed,
      hideGallery: isCameraOnly,
      hideOthers: isCameraOnly,
    };
  },

  findDirectionOfSwipe(offset: number, previousOffset: number): ScrollDirection {
    const travel = offset - previousOffset;
    if (Math.abs(travel) <= DIRECTION_OFFSET) return SCROLL_DIRECTION.UN_DETERMINED;
    return travel > 0 ? SCROLL_DIRECTION.DOWN : SCROLL_DIRECTION.UP;
  },

  showSnackBarOnNetworkErrorForActivities(failure: unknown) {
    showFailure(CurrentLanguage.Language.common.alert.failedLoadingActivity);
    // Offline, an activity that isn't on the device is no fault.
    if (!AppHelper.getOnlineStatus()) return;
    logFailure('Activity', failure);
    // The author may have removed the activity from the module whose list is still open.
    if (isNo(failure)) AppEvents.fire('launchedActivity:left');
  },
};
