import { useEffect, useRef } from 'react';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { FileProcessing } from '../../core/files/FileProcessing';
import { SimpleFileHelper } from '../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { readRecord, readRecords } from '../../core/lib/readValues';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { showFailureBriefly } from '../../core/showFailure';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { closeOwnScreen, replaceOwnScreen } from '../../shell/navigation/ownScreen';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { useBackPress } from '../../ui/useBackPress';
import { WebAppHost, type WebAppHostHandle, type WebAppMessage } from '../../webapps/WebAppHost';
import { webAppContext } from '../../webapps/webAppContext';
import { OJTWebMessageTypes } from '../OJTWebMessageTypes';
import { OJTVerificationCodeType, OJTVerificationResult } from '../ojtVocabulary';
import { concludeTraining } from './concludeTraining';

const types = OJTWebMessageTypes;
const { OJT_RESPONSE_PROOF, OJT_PROOF } = FileProcessing.FileContextTypes;

const uploads = {
  [types.OJT_PROOF_UPLOAD]: {
    contextType: OJT_RESPONSE_PROOF,
    reply: (proof: object, { message }: WebAppMessage) => ({
      type: types.CAPTURED_FILE_CHECKPOINT,
      message: { proof, checkPoint: readRecord(message).checkPoint ?? null },
    }),
  },
  [types.OJT_CONSOLIDATED_FEEDBACK_PROOF_UPLOAD]: {
    contextType: OJT_PROOF,
    reply: (proof: object) => ({
      type: types.CAPTURED_FILE_CONSOLIDATE_FEEDBACK,
      message: { proof, checkPoint: null },
    }),
  },
};

/** The proofs to show. The message itself names the fields that hold their addresses. */
function attachmentsOf({ message }: WebAppMessage) {
  const { proofs, fileUrlKey, sharedFileUrlKey } = readRecord(message);
  return readRecords(proofs).map((proof) => {
    const fileUrl = proof[sharedFileUrlKey] || proof[fileUrlKey];
    return {
      attachmentId: proof.id,
      fileUrl,
      consumableUrl: fileUrl,
      fileExtension: SimpleFileHelper.getFileExtensionFromFileUrl(proof[fileUrlKey]),
    };
  });
}

/** The check list of a training, a web app. The evaluator fills it in, and both can read it afterwards. */
export function OJTWebView({ navigation, route }: ScreenProps<'OJT_WEB_VIEW'>) {
  const { ojt, fromHistory = false, onClose } = route.params!;
  const host = useRef<WebAppHostHandle>(null);
  const isConcluding = useRef(false);

  const close = () => {
    if (onClose) {
      onClose();
      return;
    }
    fireRefreshEvents('leftTraining');
    closeOwnScreen(navigation);
  };
  /** The web app decides whether to leave, as it knows of unsaved input. Before it runs, just close. */
  const goBack = () => {
    if (!host.current?.goBack()) close();
    return true;
  };
  useBackPress(goBack);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the header only changes with the training
  useEffect(() => {
    navigation.setParams({ headerTitle: ojt.name, backPress: fromHistory ? close : goBack });
  }, [ojt]);

  const concludeWithoutCode = async () => {
    if (isConcluding.current) return;
    isConcluding.current = true;
    try {
      if ((await concludeTraining(ojt, {})) !== OJTVerificationResult.VERIFIED)
        throw new Error('Not concluded');
      fireRefreshEvents('endedTraining');
      replaceOwnScreen(navigation, RouteNames.OJT_MENTOR_COMPLETED_VIEW, { ojt });
    } catch {
      showFailureBriefly(CurrentLanguage.Language.common.alert.somethingWentWrong);
    } finally {
      isConcluding.current = false;
    }
  };
  const conclude = () => {
    if (ApplicationSettingsHelper.ojtConfiguration.otpEnabled) {
      replaceOwnScreen(navigation, RouteNames.OJT_OTP_VIEW, {
        ojt,
        verificationCodeType: OJTVerificationCodeType.CONCLUDE,
      });
    } else void concludeWithoutCode();
  };

  return (
    <WebAppHost
      ref={host}
      service="OJT_WEB"
      hasCacheBuster
      hasHeader
      isScrollEnabled={false}
      replies={{
        [types.OJT_WEB_LOADED]: () => ({
          type: fromHistory ? types.OJT_CHECK_LIST_HISTORY : types.OJT_CHECK_LIST,
          message: { ...webAppContext(), ojt },
        }),
      }}
      handlers={{
        [types.VIEW_PROOF]: (message) =>
          navigateToScreen(navigation, RouteNames.ATTACHMENT_VIEW, {
            attachmentDetails: {
              attachments: attachmentsOf(message),
              index: readRecord(message.message).index,
              apiUrl: '',
            },
          }),
        [types.OJT_COMPLETED]: conclude,
      }}
      uploads={uploads}
      closeTypes={[types.CLOSE_IFRAME]}
      onClose={close}
      backKey={{ type: types.TRIGGER_BACK_NAVIGATION, message: { isBackNavigationTrigger: true } }}
      testID="ojt-check-list"
    />
  );
}
