import { useRef, useState } from 'react';
import { View } from 'react-native';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { hasReply } from '../../core/requests/failures';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppButton, ButtonTypes } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { raisedCard } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';
import { useDraft } from '../../ui/useDraft';
import { type ApprovalAction, ApprovalConstants } from './ApprovalConstants';
import { type ApprovalRowItem, type ApprovalRowValueType, ApprovalViewHelper } from './ApprovalViewHelper';
import { type ApprovalRequest, ApprovalWorkflowAPIHelper } from './ApprovalWorkflowAPIHelper';
import { findAnswer } from './findAnswer';
import { isExternalTraining, nameOfEntity, openTraining } from './openTraining';
import { RejectReasonField } from './RejectReasonField';
import { requestKey } from './requestKey';

const { APPROVAL_ACTION_TYPE, APPROVAL_ROW_VALUE_TYPE } = ApprovalConstants;

export type SetModalDetails = (request: ApprovalRequest, valueType: ApprovalRowValueType) => void;

interface LearnerRequestItemProps {
  module: ApprovalRequest;
  setModalDetails: SetModalDetails;
  navigation: Navigation;
  isLearner?: boolean;
  isHistory?: boolean;
  /** The approver's answer, if given since the list was loaded. */
  answer?: ApprovalAction;
  onAnswered: (action: ApprovalAction) => void;
}

interface RowProps {
  row: ApprovalRowItem;
  onPress: () => void;
}

function Row({ row: { label, value: given, onPressType }, onPress }: RowProps) {
  const value = given || '-';
  return (
    <View style={styles.row}>
      <AppText type={TextType.SNORMAL} numberOfLines={3} style={styles.label}>
        {label}
      </AppText>
      <AppText type={TextType.SNORMAL} style={styles.colon}>
        :
      </AppText>
      {onPressType ? (
        <Touchable
          accessibilityLabel={`${label}: ${value}`}
          onPress={onPress}
          testID={`approval-${onPressType}`}
          style={styles.valueCell}
        >
          <AppText type={TextType.SSEMIBOLD} numberOfLines={3} style={styles.link}>
            {value}
          </AppText>
        </Touchable>
      ) : (
        <AppText type={TextType.SNORMAL} numberOfLines={3} style={[styles.valueCell, styles.value]}>
          {value}
        </AppText>
      )}
    </View>
  );
}

/** One request, with the answers that an approver can give. */
export function LearnerRequestItem(props: LearnerRequestItemProps) {
  const { module: request, setModalDetails, isLearner = false, isHistory = false, answer } = props;
  const declineBox = useRef<ModalBoxHandle>(null);
  const [isSending, setSending] = useState(false);
  const { text: reason, write: setReason } = useDraft(`decline ${requestKey(request)}`);
  const { module, common, notification } = CurrentLanguage.Language;

  const rows = ApprovalViewHelper.approverCardItem(request, isLearner, isHistory)
    .filter(({ shouldHide }) => !shouldHide)
    .map((row) =>
      row.onPressType === APPROVAL_ROW_VALUE_TYPE.MODULE_NAME
        ? { ...row, label: module.requestFor, value: nameOfEntity(request) }
        : row,
    );

  const open = (type: ApprovalRowValueType) => {
    if (type === APPROVAL_ROW_VALUE_TYPE.MODULE_NAME && isExternalTraining(request)) {
      openTraining(props.navigation, request, { isLearner, isHistory, answer });
    } else setModalDetails(request, type);
  };

  const send = async (action: ApprovalAction) => {
    setSending(true);
    let given: ApprovalAction | undefined;
    try {
      if (await ApprovalWorkflowAPIHelper.workflowApprovalAction(request, action, reason)) given = action;
    } catch (failure) {
      // The request may be decided already: by this answer, if its reply was lost, or by somebody else.
      if (hasReply(failure)) given = await findAnswer(request).catch(() => undefined);
    }
    setSending(false);
    if (given) {
      setReason('');
      declineBox.current?.close();
      props.onAnswered(given);
      fireRefreshEvents('changedRequests', 'changedSeats');
    }
    if (given !== action) {
      AppAlert.show({
        title: fillTerms(given ? module.approvalAlreadyGiven : module.approvalActionFailAlert),
        negativeText: common.closeText,
      });
    }
  };

  const approve = () =>
    AppAlert.show({
      title: module.approveRequestAlertMessage,
      positiveText: module.approve,
      onPositive: () => send(APPROVAL_ACTION_TYPE.APPROVED),
      negativeText: common.cancelText,
    });

  const subject = [nameOfEntity(request), request.userDisplayName].filter(Boolean).join(', ');
  const renderAnswer = () => {
    if (answer) {
      const isApproved = answer === APPROVAL_ACTION_TYPE.APPROVED;
      return (
        <AppText
          type={TextType.SEMIBOLD}
          accessibilityLiveRegion="polite"
          style={isApproved ? styles.approved : styles.declined}
        >
          {isApproved ? notification.approvedText : notification.declinedText}
        </AppText>
      );
    }
    return (
      <>
        <AppButton
          buttonNeutral
          type={ButtonTypes.ALERT}
          title={module.decline}
          subject={subject}
          disabled={isSending}
          onPress={() => declineBox.current?.open()}
          testID="approval-decline"
        />
        <AppButton
          buttonNeutral
          title={module.approve}
          subject={subject}
          disabled={isSending}
          onPress={approve}
          testID="approval-approve"
        />
      </>
    );
  };

  return (
    <View style={styles.card} testID={`approval-request-${request.entityId}`}>
      {rows.map((row) => (
        <Row key={row.label} row={row} onPress={() => open(row.onPressType!)} />
      ))}
      {!isLearner && !isHistory && <View style={styles.answer}>{renderAnswer()}</View>}
      <AppModalBox
        ref={declineBox}
        backdropPressToClose
        backButtonClose
        backdropColor={CurrentTheme.Theme.BLACK}
        style={styles.declineBox}
      >
        <RejectReasonField
          reason={reason}
          setReason={setReason}
          isSending={isSending}
          cancelOnPress={() => declineBox.current?.close()}
          declineOnPress={() => void send(APPROVAL_ACTION_TYPE.REJECTED)}
        />
      </AppModalBox>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { ...raisedCard, gap: 8, marginHorizontal: 16, marginVertical: 6, padding: 16 },
  row: { flexDirection: 'row', gap: 6 },
  label: { flex: 1.2, color: Theme.TEXTCOLORTWO },
  colon: { color: Theme.TEXTCOLORTWO },
  valueCell: { flex: 2 },
  value: { color: Theme.TEXTCOLOR },
  link: { color: Theme.APPROVAL_MODULE_HIGHLIGHT },
  answer: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end', gap: 12, marginTop: 4 },
  approved: { color: Theme.APPROVED },
  declined: { color: Theme.ALERT },
  declineBox: { width: '90%', maxWidth: 480, height: 300 },
});
