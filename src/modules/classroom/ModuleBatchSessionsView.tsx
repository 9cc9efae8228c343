import { type StyleProp, View, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import type { ClassRoomSession } from '../../models/classroom/ClassRoomSession';
import type { ModuleBatch } from '../../models/classroom/ModuleBatch';
import type { ParticipationLog } from '../../models/classroom/participationLog';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { Touchable } from '../../ui/Touchable';
import { useNow } from '../../ui/useNow';
import { AttendanceStatus } from './AttendanceStatus';
import { formatBatchDate, formatBatchDates } from './batchDates';
import { joinSession } from './joinSession';
import { stateOfSession } from './sessionRules';

interface ModuleBatchSessionsViewProps {
  batch: ModuleBatch;
  /** The learner's attendance in this batch. */
  participationLog?: ParticipationLog | null;
  /** Draws the sessions smaller, for a row in the list of batches. */
  isFromBatchList?: boolean;
  /** Whether the learner is in this batch: nobody else may join its sessions. */
  canJoin?: boolean;
  showBarcodeScanner?: boolean;
  openQRCodeScanner?: (moduleSessionRecordId: number) => void;
  /** The session for which the scanner was opened last. Its button shows the spinner. */
  selectedSession?: number;
  showSpinner?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  navigation: Navigation;
}

function showDetails({ sessionName, sessionStartDate, sessionEndDate, additionalNote }: ClassRoomSession) {
  const [start, end] = [sessionStartDate, sessionEndDate].map((date) =>
    formatBatchDate(date, 'DD MMM, hh:mm a'),
  );
  const { sessionDetails, sessionFromTo, sessionNote } = CurrentLanguage.Language.module;
  const note = additionalNote ? fillTerms(sessionNote, { note: additionalNote }) : '';
  AppAlert.show({
    title: sessionDetails,
    message: fillTerms(sessionFromTo, { session: sessionName, start, end, note }),
  });
}

function SessionCard({ session, ...props }: ModuleBatchSessionsViewProps & { session: ClassRoomSession }) {
  const { batch, participationLog, isFromBatchList = false, navigation } = props;
  const { sessionName, sessionStartDate, sessionEndDate, additionalNote, moduleSessionRecordId } = session;
  const stateNow = () => stateOfSession(session, batch, participationLog);
  // Learners wait on this page until the session begins.
  useNow(() => JSON.stringify(stateNow()));
  const { attendance, hasStarted, hasEnded, canScan, ...state } = stateNow();
  const canJoin = state.canJoin && props.canJoin !== false;
  const { classroom, liveClass, module } = CurrentLanguage.Language;
  const [normal, medium] = isFromBatchList
    ? [TextType.XSNORMAL, TextType.XSMEDIUM]
    : [TextType.SNORMAL, TextType.SMEDIUM];
  const isScanShown = props.showBarcodeScanner && canScan;
  return (
    <Touchable
      noFeedback
      onPress={() => showDetails(session)}
      style={[styles.card, isFromBatchList && styles.smallCard, props.containerStyle]}
    >
      <View style={styles.row}>
        <View style={styles.texts}>
          <AppText type={normal} style={styles.label}>
            {classroom.sessionName}
          </AppText>
          <AppText type={medium} numberOfLines={3} style={styles.value}>
            {sessionName}
          </AppText>
        </View>
        {hasStarted && <AttendanceStatus attendanceStatus={attendance} />}
      </View>
      <View>
        <AppText type={normal} style={styles.label}>
          {classroom.sessionTime}
        </AppText>
        <AppText type={medium} numberOfLines={2} style={styles.value}>
          {formatBatchDates(classroom.batchDate, sessionStartDate, sessionEndDate)}
        </AppText>
      </View>
      {additionalNote ? (
        <AppText type={normal} numberOfLines={1} style={styles.label}>
          {additionalNote}
        </AppText>
      ) : null}
      {(canJoin || hasEnded || isScanShown) && (
        <View style={styles.actions}>
          {canJoin ? (
            <AppButton
              buttonNeutral
              textType={TextType.SSEMIBOLD}
              title={liveClass.joinNowText}
              onPress={() => joinSession(session, navigation)}
              containerStyle={styles.button}
            />
          ) : (
            hasEnded && (
              <View style={styles.ended}>
                <AppText type={TextType.SSEMIBOLD} style={styles.endedText}>
                  {classroom.sessionEnded}
                </AppText>
              </View>
            )
          )}
          {isScanShown && (
            <AppButton
              buttonNeutral
              fontIcon
              image={ImageAssets.qrCode}
              size={18}
              tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
              textType={TextType.SSEMIBOLD}
              title={module.scanQRCode}
              showSpinner={props.showSpinner && props.selectedSession === moduleSessionRecordId}
              onPress={() => props.openQRCodeScanner?.(moduleSessionRecordId)}
              containerStyle={[styles.button, styles.quietButton]}
              textStyle={styles.quietText}
              testID={`scan-session-${moduleSessionRecordId}`}
            />
          )}
        </View>
      )}
    </Touchable>
  );
}

/**
 * The sessions of a batch, each with the learner's attendance and the buttons to join it or scan its code.
 */
export const ModuleBatchSessionsView = (props: ModuleBatchSessionsViewProps) => (
  <View style={styles.list}>
    {props.batch.iltBatchSessions.map((session, index) => (
      <SessionCard key={index} {...props} session={session} />
    ))}
  </View>
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  list: { gap: 10 },
  card: {
    gap: 8,
    padding: 14,
    borderWidth: 1,
    borderRadius: 8,
    borderColor: Theme.BORDER2,
    backgroundColor: Theme.WHITE,
  },
  smallCard: { gap: 6, padding: 10 },
  row: { flexDirection: 'row', gap: 8 },
  texts: { flex: 1 },
  label: { color: Theme.TEXTCOLORSIX },
  value: { color: Theme.TEXTCOLOR },
  actions: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10, marginTop: 2 },
  button: { height: 36, paddingVertical: 0, elevation: 0, shadowOpacity: 0 },
  quietButton: { borderWidth: 1, borderColor: Theme.PRIMARYCOLOR, backgroundColor: Theme.WHITE },
  quietText: { color: Theme.PRIMARYCOLOR },
  ended: {
    minHeight: 32,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 4,
    backgroundColor: Theme.REGISTRATIONS_CLOSED_BG,
  },
  endedText: { color: Theme.REGISTRATIONS_CLOSED_TEXT },
});
