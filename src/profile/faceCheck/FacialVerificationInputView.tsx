import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { ApprovalStatus } from '../ApprovalStatus';
import type { IdentityVerificationRecord } from '../FaceVerificationApi';

interface FacialVerificationInputViewProps {
  config: { label: string };
  /** The minimum height of the row. */
  height: number;
  identityStatus: IdentityVerificationRecord;
  onStartCapturing: () => void;
  onViewImage: () => void;
}

interface StatusLook {
  text: 'pendingCapture' | 'pendingApproval' | 'approved' | 'rejected' | 'updateRequested';
  icon?: [glyph: 'unAnsweredIcon' | 'correctSVG2', color: 'WARNING' | 'SUCCESS' | 'ALERT'];
  action: 'captureImage' | 'viewImage' | 'captureRetry';
}

const looks: Record<number, StatusLook | undefined> = {
  [ApprovalStatus.PENDING_CAPTURE]: {
    text: 'pendingCapture',
    icon: ['unAnsweredIcon', 'WARNING'],
    action: 'captureImage',
  },
  [ApprovalStatus.PENDING_VERIFICATION]: { text: 'pendingApproval', action: 'viewImage' },
  [ApprovalStatus.APPROVED]: { text: 'approved', icon: ['correctSVG2', 'SUCCESS'], action: 'viewImage' },
  [ApprovalStatus.REJECTED]: { text: 'rejected', icon: ['unAnsweredIcon', 'ALERT'], action: 'captureRetry' },
  [ApprovalStatus.REQUEST_UPDATE]: {
    text: 'updateRequested',
    icon: ['unAnsweredIcon', 'WARNING'],
    action: 'captureImage',
  },
};

/** A row of the profile with the status of the learner's photo for proctored quizzes. */
export function FacialVerificationInputView(props: FacialVerificationInputViewProps) {
  const { config, height, identityStatus, onStartCapturing, onViewImage } = props;
  const look = looks[identityStatus.verificationStatus];
  // The server may send a status that this version of the app doesn't know.
  if (!look) return null;
  const { reason } = identityStatus;
  const texts = CurrentLanguage.Language.activity.quiz.faceCapture;
  const isRejected = identityStatus.verificationStatus === ApprovalStatus.REJECTED;
  return (
    <View style={{ minHeight: height }}>
      <View style={styles.row}>
        <AppText type={TextType.SNORMAL} style={styles.label}>
          {config.label}
        </AppText>
        <View style={styles.state}>
          <AppText style={styles.text}>{texts[look.text]}</AppText>
          {look.icon && (
            <AppImage
              fontIcon
              renderOnlyIcon
              source={ImageAssets[look.icon[0]]}
              size={18}
              tintColor={CurrentTheme.Theme[look.icon[1]]}
            />
          )}
          <Touchable
            onPress={look.action === 'viewImage' ? onViewImage : onStartCapturing}
            style={styles.action}
            testID="face-status-action"
          >
            <AppText type={TextType.SEMIBOLD} style={styles.link}>
              {texts[look.action]}
            </AppText>
          </Touchable>
        </View>
        {isRejected && reason ? (
          <AppText type={TextType.SNORMAL} numberOfLines={2} style={styles.reason}>
            {fillTerms(texts.rejectedReason, { reason })}
          </AppText>
        ) : null}
      </View>
      <View style={styles.separator} />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flexGrow: 1, justifyContent: 'center' },
  label: { color: Theme.TEXTCOLORTWO },
  state: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { flexShrink: 1, color: Theme.TEXTCOLOR },
  action: {
    minWidth: 70,
    minHeight: 40,
    marginStart: 'auto',
    alignItems: 'flex-end',
    justifyContent: 'center',
  },
  link: { color: Theme.PRIMARYCOLOR },
  reason: { marginTop: 4, color: Theme.TEXTCOLORTWO },
  separator: { height: 4, backgroundColor: Theme.GREY12 },
});
