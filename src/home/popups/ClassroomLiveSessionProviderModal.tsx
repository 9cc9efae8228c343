import { type Ref, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { showFailureBriefly } from '../../core/showFailure';
import { StorageHelper } from '../../core/storage/StorageHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { IndicatorSize, LoadingMask } from '../../ui/LoadingMask';
import { openOutside } from '../../ui/openOutside';
import { useLiveText } from '../../ui/useAnnouncement';
import { findMeeting, LiveSessionProviderStatus } from './findMeeting';

interface ClassroomLiveSessionProviderModalProps {
  forwardedRef: Ref<ModalBoxHandle>;
  /** Called each time the pop-up opens. */
  getSessionId: () => string;
  onClose: () => void;
}

const { IS_LOADING, SUCCESS, NO_ACCESS, NOT_STARTED, FAILURE } = LiveSessionProviderStatus;
/**
 * How long the message can be read before the pop-up closes, and how long closing may take before the meeting
 * opens, in milliseconds.
 */
const READING_TIME = 2000;
const LEAVING_TIME = 1500;

function getMessage(status: LiveSessionProviderStatus): string {
  const { classroom, common } = CurrentLanguage.Language;
  switch (status) {
    case SUCCESS:
      return classroom.redirectionToConferenceTool;
    case NO_ACCESS:
      return fillTerms(classroom.invalidSessionAccess);
    case NOT_STARTED:
      return classroom.sessionNotStarted;
    default:
      return common.alert.somethingWentWrong;
  }
}

function Message({ text }: { text: string }) {
  useLiveText(text);
  return (
    <View style={styles.message} accessibilityLiveRegion="polite">
      <AppText type={TextType.MEDIUM} numberOfLines={3} style={styles.text}>
        {text}
      </AppText>
    </View>
  );
}

/** Takes the learner to a classroom session that is held with an outside meeting tool. */
export function ClassroomLiveSessionProviderModal(props: ClassroomLiveSessionProviderModalProps) {
  const { forwardedRef, getSessionId, onClose } = props;
  const [status, setStatus] = useState<LiveSessionProviderStatus>(IS_LOADING);
  const sessionId = useRef<string | null>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(
    () => () => {
      sessionId.current = null;
      clearTimeout(timer.current);
    },
    [],
  );

  const leaveFor = (address: string) => {
    timer.current = setTimeout(() => {
      onClose();
      timer.current = setTimeout(async () => {
        if (await openOutside(address)) return;
        setStatus(FAILURE);
        showFailureBriefly(getMessage(FAILURE));
      }, LEAVING_TIME);
    }, READING_TIME);
  };
  const start = async () => {
    void StorageHelper.deleteItem(StorageHelper.keys.keyClassroomLiveSessionId);
    const id = getSessionId();
    if (id === sessionId.current) return;
    sessionId.current = id;
    clearTimeout(timer.current);
    setStatus(IS_LOADING);
    const meeting = id ? await findMeeting(id) : { status: NO_ACCESS };
    if (id !== sessionId.current) return;
    setStatus(meeting.status);
    if (meeting.address) leaveFor(meeting.address);
  };

  const { classroom, common } = CurrentLanguage.Language;
  return (
    <AppModalBox
      ref={forwardedRef}
      onOpen={() => void start()}
      backdropColor={CurrentTheme.Theme.BLACK}
      style={styles.box}
    >
      {status === IS_LOADING ? (
        <LoadingMask
          size={IndicatorSize.SMALL}
          text={classroom.fetchingConferenceToolDetails}
          textType={TextType.MEDIUM}
          style={styles.loading}
        />
      ) : (
        <Message text={getMessage(status)} />
      )}
      {status !== IS_LOADING && status !== SUCCESS && (
        <View style={styles.foot}>
          <AppButton
            buttonNeutral
            title={common.okayText}
            textType={TextType.SBOLD}
            textStyle={styles.okText}
            touchableStyle={styles.okArea}
            containerStyle={styles.ok}
            onPress={onClose}
            testID="live-provider-ok"
          />
        </View>
      )}
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { width: '90%', maxWidth: 480, minHeight: 150, padding: 16, borderRadius: 12 },
  loading: { backgroundColor: Theme.TRANSPARENT },
  message: { flexGrow: 1, justifyContent: 'center', paddingBottom: 12 },
  text: { color: Theme.TEXTCOLOR, textAlign: 'center' },
  foot: { alignItems: 'flex-end' },
  okArea: { minWidth: 80 },
  ok: { height: 30, paddingHorizontal: 6, backgroundColor: Theme.WHITE },
  okText: { color: Theme.SUCCESS },
});
