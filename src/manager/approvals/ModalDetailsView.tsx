import type { ReactNode } from 'react';
import { ScrollView, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms, isolated } from '../../core/languages/fillTerms';
import { readRecords } from '../../core/lib/readValues';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppText, TextType } from '../../ui/AppText';
import { BoxButton } from '../../ui/dialogs/BoxButton';
import { IndicatorSize, LoadingMask } from '../../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../ui/lists/useLoad';
import { LazySVGView } from '../../ui/pictures/LazySVGView';
import { ApprovalConstants } from './ApprovalConstants';
import {
  type ApprovalRowItem,
  ApprovalViewHelper,
  type ApproverStatusCard,
  type SessionsItem,
} from './ApprovalViewHelper';
import { type ApprovalRequest, ApprovalWorkflowAPIHelper } from './ApprovalWorkflowAPIHelper';

const { USER_NAME, APPROVAL_STATUS } = ApprovalConstants.APPROVAL_ROW_VALUE_TYPE;

interface ModalDetailsViewProps {
  modalDetails: ApprovalRequest;
  closeOnPress: () => void;
  isLearner?: boolean;
}

async function loadUserRows(request: ApprovalRequest, isLearner: boolean) {
  const { userName, organizationalMetaDataFields } = await ApprovalWorkflowAPIHelper.getUserDetails(request);
  const fields = [
    { fieldName: CurrentLanguage.Language.profile.userId, fieldValue: userName },
    ...readRecords(organizationalMetaDataFields)
      .filter(({ fieldName }) => fieldName)
      .map(({ fieldName, fieldValue, listItemValue }) => ({
        fieldName,
        fieldValue: listItemValue || fieldValue,
      })),
  ];
  const rows = ApprovalViewHelper.constructUdfDetails(fields);
  return ApprovalViewHelper.modalUserDetails(request, isLearner, rows);
}

async function loadModuleRows(request: ApprovalRequest, isLearner: boolean) {
  const [moduleDetails, batchModule] = await Promise.all([
    ApprovalWorkflowAPIHelper.getRequestItemDetails(request.entityId),
    ApprovalWorkflowAPIHelper.getSharedModuleForExploration(request),
  ]);
  return ApprovalViewHelper.modalModuleDetails({ ...request, moduleDetails }, isLearner, batchModule);
}

const Line = ({ label, value }: ApprovalRowItem) => (
  <AppText type={TextType.SNORMAL} style={styles.value}>
    <AppText type={TextType.SSEMIBOLD} style={styles.label}>
      {label.replace(/[:\s]+$/, '')}
    </AppText>
    {` : ${isolated(value)}`}
  </AppText>
);

function Sessions({ sessions }: SessionsItem) {
  const { module, common } = CurrentLanguage.Language;
  return (
    <View style={styles.sessions}>
      <AppText type={TextType.SSEMIBOLD} style={styles.label}>{`${module.sessions} :`}</AppText>
      {sessions.map(({ sessionName, sessionStartDate, sessionEndDate, sessionTime }, index) => (
        <View key={`${sessionName}/${sessionStartDate}/${sessionTime}`} style={index > 0 && styles.divided}>
          <AppText type={TextType.SNORMAL} style={styles.value}>
            {`${sessionName ? `${isolated(sessionName)} ` : ''}${common.startDate} (${sessionStartDate}), ${common.endDate} (${sessionEndDate}), ${common.time} ${sessionTime}`}
          </AppText>
        </View>
      ))}
    </View>
  );
}

function Avatar({ avatar, avatarInitial, statusBorderColor }: ApproverStatusCard) {
  return (
    <View style={[styles.avatar, { borderColor: statusBorderColor }]}>
      {avatar === 'unassigned' && (
        <LazySVGView source={SvgAssets.approverUnassigned} width={18} height={16} />
      )}
      {avatar === 'approverNull' && <LazySVGView source={SvgAssets.approverNull} width={15} height={12} />}
      {avatar === 'initial' && (
        <AppText type={TextType.BOLD} style={styles.initial}>
          {avatarInitial}
        </AppText>
      )}
    </View>
  );
}

const StatusCard = (card: ApproverStatusCard) => (
  <View style={styles.card}>
    <View style={styles.approver}>
      <Avatar {...card} />
      <AppText type={TextType.SEMIBOLD} style={styles.name}>
        {card.approverName}
      </AppText>
    </View>
    <View style={styles.divider} />
    {card.rows.map((row) => (
      <Line key={row.label} {...row} />
    ))}
  </View>
);

const isShown = (row: ApprovalRowItem | SessionsItem) =>
  'isSession' in row || (!row.shouldHide && row.value != null);

/** Details about the learner, about the module, or about the state of the approval. */
export function ModalDetailsView({ modalDetails, closeOnPress, isLearner = false }: ModalDetailsViewProps) {
  const { modalType } = modalDetails;
  const { module, common } = CurrentLanguage.Language;
  const isStatus = modalType === APPROVAL_STATUS;
  const isUser = modalType === USER_NAME;
  const details = useLoad<(ApprovalRowItem | SessionsItem)[]>({
    key: ['approvalDetails', modalType, modalDetails.userId, modalDetails.entityId, modalDetails.batchId],
    load: () => (isUser ? loadUserRows(modalDetails, isLearner) : loadModuleRows(modalDetails, isLearner)),
    isEnabled: !isStatus,
  });

  const title = isUser ? module.userDetails : fillTerms(module.moduleDetails);
  const renderRows = (rows: (ApprovalRowItem | SessionsItem)[]) =>
    rows
      .filter(isShown)
      .map((row) =>
        'isSession' in row ? <Sessions key="sessions" {...row} /> : <Line key={row.label} {...row} />,
      );
  const page = (heading: string, content: ReactNode) => (
    <>
      <AppText type={TextType.SEMIBOLD} accessibilityRole="header" style={styles.title}>
        {heading}
      </AppText>
      <View style={styles.divider} />
      <ScrollView
        style={styles.scroller}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.rows}
      >
        {content}
      </ScrollView>
    </>
  );
  return (
    <View style={styles.content} testID="approval-details">
      {isStatus ? (
        page(
          module.approvalStatus,
          ApprovalViewHelper.modalStatusDetails(modalDetails).map((card, index) => (
            <StatusCard key={index} {...card} />
          )),
        )
      ) : (
        <DataFetchAndDisplayPattern
          {...details}
          refresh={undefined}
          showFetchingMessage={() => <LoadingMask size={IndicatorSize.SMALL} style={styles.loading} />}
          showData={() => page(title, renderRows(details.data!))}
        />
      )}
      <View style={styles.foot}>
        <BoxButton
          look="outlined"
          title={common.closeText}
          onPress={closeOnPress}
          testID="approval-details-close"
        />
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  content: { flex: 1, padding: 16 },
  loading: { backgroundColor: Theme.TRANSPARENT },
  title: { color: Theme.TEXTCOLOR },
  divider: { height: 1, marginVertical: 10, backgroundColor: Theme.SILVER },
  scroller: { flex: 1 },
  rows: { gap: 12, paddingBottom: 12 },
  label: { color: Theme.BLACK },
  value: { color: Theme.TEXTCOLOR },
  sessions: { gap: 8 },
  divided: { paddingTop: 8, borderTopWidth: 1, borderColor: Theme.SILVER },
  card: { gap: 6, padding: 12, borderWidth: 1, borderRadius: 10, borderColor: Theme.SILVER },
  approver: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  avatar: {
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: 16,
    backgroundColor: Theme.APPROVER_NAME_FILL,
  },
  initial: { fontSize: 14, color: Theme.JOURNEY_SKILL_INFO_2 },
  name: { flex: 1, color: Theme.TEXTCOLOR },
  foot: { flexDirection: 'row', justifyContent: 'flex-end', paddingTop: 8 },
});
