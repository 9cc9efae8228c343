import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { readList, readRecord } from '../../../core/lib/readValues';
import type { Navigation } from '../../../core/Navigation';
import { isEmptyReply } from '../../../core/requests/expectReply';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import {
  getAllBatchesParticipationLog,
  getSelectedBatchParticipationLog,
} from '../../../models/classroom/participationLog';
import type { BatchInfo } from '../../../models/module/ModuleFields';
import { readDate } from '../../../models/readDate';
import { AppButton, type AppButtonProps } from '../../../ui/AppButton';
import { AppText, TextType } from '../../../ui/AppText';
import { BottomBar } from '../../../ui/BottomBar';
import { DataFetchAndDisplayPattern, LoadFailureView } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { ScrollView } from '../../../ui/lists/ScrollView';
import { useNow } from '../../../ui/useNow';
import { AttendanceStatus } from '../AttendanceStatus';
import { formatBatchDates } from '../batchDates';
import { ClassroomMapView } from '../ClassroomMapView';
import { ModuleBatchSessionsView } from '../ModuleBatchSessionsView';
import { hasBegun } from '../sessionRules';
import { batchRightsOf } from './batchRights';
import type { ClassroomModuleDetailsContext } from './ClassroomModuleDetailsViewContext';
import { TrainerList } from './TrainerList';

type ClassroomModuleDescriptionTabViewProps = Omit<
  ClassroomModuleDetailsContext,
  'activities' | 'batchParticipants' | 'peopleLoad'
> & {
  /** Whether the sessions offer the scanner. */
  showBarcodeScanner: boolean;
  navigation: Navigation;
};

const QuietButton = (props: AppButtonProps) => (
  <AppButton
    buttonNeutral
    textType={TextType.SSEMIBOLD}
    {...props}
    containerStyle={styles.quietButton}
    textStyle={styles.quietText}
  />
);

const Heading = ({ text }: { text: string }) => (
  <AppText type={TextType.BOLD} accessibilityRole="header" style={styles.value}>
    {fillTerms(text)}
  </AppText>
);

const Fact = ({ label, value }: { label: string; value: string | undefined }) => (
  <View style={styles.fact}>
    <AppText type={TextType.SNORMAL} style={styles.label}>
      {fillTerms(label)}
    </AppText>
    <AppText type={TextType.SMEDIUM} numberOfLines={2} style={styles.value}>
      {value}
    </AppText>
  </View>
);

function timeOf({ batchStartDate, batchEndDate }: BatchInfo): string {
  const { classroom, module } = CurrentLanguage.Language;
  if (!readDate(batchStartDate) || !readDate(batchEndDate)) return module.datesToBeAnnounced;
  return formatBatchDates(classroom.batchDate, batchStartDate, batchEndDate);
}

/** When and where the learner's batch meets and who teaches it, with the buttons to change or leave it. */
export function ClassroomModuleDescriptionTabView(props: ClassroomModuleDescriptionTabViewProps) {
  const { moduleData, batches, batchLoad, batchInstructors, navigation } = props;
  const { batchInfo } = moduleData;
  const batch = batches.find((one) => one.batchId === batchInfo?.batchId);
  const isUnderWay = useNow(() => hasBegun(batch?.batchStartDate));
  if (!batchInfo?.batchMetaData) return null;
  const { batchId, batchName, attachments } = batchInfo;
  const { venue, location } = readRecord(batchInfo.batchMetaData);
  const hasSessions = batch !== undefined && batch.iltBatchSessions.length > 0;
  const log = getSelectedBatchParticipationLog(
    getAllBatchesParticipationLog(moduleData.participationLog),
    batchId,
  );
  const { canUnEnroll, canChangeBatch } = batchRightsOf(moduleData);
  const hasAttachments = readList(attachments).length > 0;
  const { classroom, module } = CurrentLanguage.Language;
  return (
    <View style={styles.tab}>
      <ScrollView contentContainerStyle={styles.content}>
        <Heading text={classroom.batchDetails} />
        <View style={styles.row}>
          <View style={styles.wide}>
            <Fact label={classroom.batchNameLabel} value={batchName} />
          </View>
          {isUnderWay && !hasSessions && <AttendanceStatus attendanceStatus={log?.attendance} />}
        </View>
        <Fact label={classroom.batchTime} value={timeOf(batchInfo)} />
        <ClassroomMapView location={location} venue={venue} />
        {(canChangeBatch || hasAttachments) && (
          <View style={styles.buttons}>
            {canChangeBatch && (
              <QuietButton title={fillTerms(module.changeBatchText)} onPress={props.navigateToChangeBatch} />
            )}
            {hasAttachments && (
              <QuietButton title={module.viewAttachmentText} onPress={props.openAttachmentModal} />
            )}
          </View>
        )}
        <DataFetchAndDisplayPattern
          {...batchLoad}
          // An empty reply means that the batch has no sessions.
          showOfflineNotAvailableMessage={() =>
            !isEmptyReply(batchLoad.error) && (
              <>
                <Heading text={module.batchSessions} />
                <LoadFailureView {...batchLoad} />
              </>
            )
          }
          showData={() =>
            hasSessions && (
              <>
                <Heading text={module.batchSessions} />
                <ModuleBatchSessionsView
                  key={batchId}
                  batch={batch}
                  participationLog={log}
                  showBarcodeScanner={props.showBarcodeScanner}
                  selectedSession={props.selectedSession}
                  showSpinner={props.showSpinner}
                  openQRCodeScanner={props.openQRCodeScanner}
                  navigation={navigation}
                />
              </>
            )
          }
        />
        {batchInstructors.length > 0 && <TrainerList trainers={batchInstructors} />}
      </ScrollView>
      {canUnEnroll && (
        <BottomBar>
          <AppButton
            buttonNeutral
            title={module.unEnroll}
            onPress={props.unEnrollLearnerConfirmation}
            containerStyle={styles.unEnroll}
            textStyle={styles.quietText}
          />
        </BottomBar>
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const outlined = {
  borderWidth: 1,
  borderColor: Theme.PRIMARYCOLOR,
  backgroundColor: Theme.WHITE,
  elevation: 0,
  shadowOpacity: 0,
};

const styles = AppStyleSheet.create({
  tab: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  content: { gap: 14, padding: 16, paddingBottom: 24 },
  row: { flexDirection: 'row', gap: 8 },
  wide: { flex: 1 },
  fact: { gap: 2 },
  label: { color: Theme.TEXTCOLORSIX },
  value: { color: Theme.TEXTCOLOR },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  quietButton: { ...outlined, height: 36, paddingVertical: 0, paddingHorizontal: 14 },
  quietText: { color: Theme.PRIMARYCOLOR },
  unEnroll: { ...outlined, height: 40, paddingVertical: 0 },
});
