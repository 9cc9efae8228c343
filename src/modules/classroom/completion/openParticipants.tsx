import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { readRecord } from '../../../core/lib/readValues';
import type { Navigation } from '../../../core/Navigation';
import { ModuleBatch } from '../../../models/classroom/ModuleBatch';
import { Module } from '../../../models/module/Module';
import { openOverOwnScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import { AttendanceStatus } from '../AttendanceStatus';
import type { BatchToComplete, ParticipantCounts } from '../ClassroomBatchApi';

const { PRESENT, UNMARKED } = ModuleBatch.ParticipantAttendanceStatus;

interface Participant {
  /** JSON text */
  participationLog?: string;
}

/** The participants to list: those with this attendance, or with null everybody who is registered. */
export type ParticipantGroup = typeof PRESENT | typeof UNMARKED | null;

const attendanceOf = ({ participationLog }: Participant): number | undefined =>
  readRecord(participationLog).attendance;

function titleOf(group: ParticipantGroup, counts: ParticipantCounts): string {
  const { module, common } = CurrentLanguage.Language;
  if (group === PRESENT) return `${module.present} ${common.count}(${counts.presentCount})`;
  if (group === UNMARKED) return `${module.unmarked} ${common.count}(${counts.unMarkedCount})`;
  return `${module.registeredparticipants}(${counts.totalParticipants})`;
}

/** Opens a read-only list of a batch's participants. */
export function openParticipants(
  navigation: Navigation,
  { moduleId, batchId }: BatchToComplete,
  selectedAttendanceStatus: ParticipantGroup,
  counts: ParticipantCounts,
) {
  openOverOwnScreen(navigation, RouteNames.USER_SELECTION_LIST, {
    title: titleOf(selectedAttendanceStatus, counts),
    customUsersList: {
      apiUrl: 'api/module/getBatchParticipants',
      apiParams: {
        participantMode: Module.ParticipantMode.CONFIRMED,
        isInviteSection: false,
        fetchOnlyActiveUsers: true,
        fetchAllUsers: false,
        excludeSelectedUsers: true,
        userIdsToExclude: [],
        pagingInfo: { pageSize: 25, pageNumber: 1 },
        fetchUserWithValidEmailIds: false,
        includeSkillScore: true,
        searchString: '',
        userFieldFilters: [],
        fromTimePeriod: null,
        toTimePeriod: null,
        restrictToMyUsers: false,
        moduleId,
        batchId,
      },
      moduleId,
      batchId,
      selectedAttendanceStatus,
      filterUsersList: (users: Participant[]) =>
        selectedAttendanceStatus === null
          ? users
          : users.filter((user) => attendanceOf(user) === selectedAttendanceStatus),
      extraInfoRenderer:
        selectedAttendanceStatus === null &&
        ((user: Participant) => <AttendanceStatus attendanceStatus={attendanceOf(user)} />),
      disableUserOnPress: true,
      hideSecondaryInfo: true,
    },
  });
}
