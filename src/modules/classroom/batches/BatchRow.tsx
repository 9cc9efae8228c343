import { View } from 'react-native';
import { AppHelper } from '../../../core/AppHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { isSameId } from '../../../core/lib/isSameId';
import { readRecord } from '../../../core/lib/readValues';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import type { ParticipationLog } from '../../../models/classroom/participationLog';
import { Module } from '../../../models/module/Module';
import { readDate } from '../../../models/readDate';
import { AppText, TextType } from '../../../ui/AppText';
import { AppImage } from '../../../ui/pictures/AppImage';
import { raisedCard } from '../../../ui/raisedCard';
import { linesFor } from '../../../ui/textScale';
import { useNow } from '../../../ui/useNow';
import { AttendanceStatus } from '../AttendanceStatus';
import { formatBatchDate, formatBatchDates } from '../batchDates';
import { ClassroomLocationItem } from '../ClassroomLocationItem';
import { ModuleBatchSessionsView } from '../ModuleBatchSessionsView';
import { hasBegun } from '../sessionRules';
import { BatchActions, type BatchState } from './BatchActions';
import type { ListedBatch } from './requests';
import { getSeatsAvailabilityOfBatch } from './seats';

interface BatchRowProps {
  batch: ListedBatch;
  state: BatchState;
  participationLog: ParticipationLog | undefined;
  isExpanded: boolean;
  isWaiting: boolean;
  isDisabled: boolean;
  onOpen: () => void;
  onEnroll: () => void;
  onDecline: () => void;
  onEnrollReportees: () => void;
  onToggleSessions: () => void;
  navigation: Navigation;
}

function datesOf({ batchStartDate, batchEndDate }: ListedBatch) {
  const { classroom, module } = CurrentLanguage.Language;
  if (!batchStartDate || !batchEndDate) return module.datesAnnounced;
  return formatBatchDates(classroom.batchDateOneLine, batchStartDate, batchEndDate);
}

function Seats({ batch }: { batch: ListedBatch }) {
  const { lines } = getSeatsAvailabilityOfBatch(batch);
  if (lines.length === 0) return null;
  return (
    <View>
      {[...lines, CurrentLanguage.Language.module.seatsAvailabilityHint].map((line, index) => (
        <AppText key={line} type={TextType.XSMEDIUM} style={index < lines.length ? styles.text : styles.hint}>
          {line}
        </AppText>
      ))}
    </View>
  );
}

/** One batch in the list, with what the learner can do about it. */
export function BatchRow({ batch, state, participationLog, isExpanded, navigation, ...row }: BatchRowProps) {
  const { batchName, batchStartDate, batchStatus, isNominationBatch, iltBatchSessions } = batch;
  const { venue, location, registrationClosingDate } = readRecord(batch.batchMetaData);
  const { module } = CurrentLanguage.Language;
  const { userId } = AppHelper.getAppUser();
  const hasSessions = iltBatchSessions.length > 0;
  const isDraft = batchStatus === Module.States.DRAFT;
  const isUnderWay = useNow(() => hasBegun(batchStartDate));
  const isIn = batch.batchParticipants.some(({ participantId }) => isSameId(participantId, userId));
  return (
    <View style={styles.card} testID={`batch-${batch.batchId}`}>
      <View style={styles.heading}>
        <AppText type={TextType.BOLD} numberOfLines={2} style={styles.name}>
          {batchName}
        </AppText>
        {isIn && !hasSessions && isUnderWay && (
          <AttendanceStatus attendanceStatus={participationLog?.attendance} />
        )}
      </View>
      {!isDraft && !isNominationBatch && (
        <AppText type={TextType.XSMEDIUM} numberOfLines={linesFor(1)} style={styles.text}>
          {datesOf(batch)}
        </AppText>
      )}
      <ClassroomLocationItem venue={venue} location={location} textType={TextType.XSNORMAL} />
      <View style={styles.line} />
      {!isDraft && readDate(registrationClosingDate) && (
        <AppText type={TextType.XSMEDIUM} numberOfLines={linesFor(1)} style={styles.text}>
          {fillTerms(module.registrationClosingBy, { date: formatBatchDate(registrationClosingDate) })}
        </AppText>
      )}
      {isNominationBatch && (
        <View style={styles.notice}>
          <AppImage
            fontIcon
            renderOnlyIcon
            source={ImageAssets.information}
            size={16}
            tintColor={CurrentTheme.Theme.TEXTCOLORSIX}
          />
          <AppText type={TextType.XSMEDIUM} numberOfLines={linesFor(2)} style={styles.noticeText}>
            {fillTerms(module.nominateYourselfForFutureBatches)}
          </AppText>
        </View>
      )}
      <Seats batch={batch} />
      <BatchActions
        {...row}
        state={state}
        isNominationBatch={isNominationBatch}
        hasSessions={hasSessions}
        isExpanded={isExpanded}
      />
      {isExpanded && (
        <ModuleBatchSessionsView
          isFromBatchList
          canJoin={state === 'own'}
          batch={batch}
          participationLog={participationLog}
          navigation={navigation}
        />
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { ...raisedCard, gap: 8, marginHorizontal: 12, marginBottom: 12, padding: 14 },
  heading: { flexDirection: 'row', gap: 8 },
  name: { flex: 1, color: Theme.TEXTCOLOR },
  text: { color: Theme.TEXTCOLORFOUR },
  hint: { color: Theme.TEXTCOLORSIX },
  line: { height: AppStyleSheet.hairlineWidth, backgroundColor: Theme.BORDER },
  notice: { flexDirection: 'row', gap: 8 },
  noticeText: { flex: 1, color: Theme.TEXTCOLORSIX },
});
