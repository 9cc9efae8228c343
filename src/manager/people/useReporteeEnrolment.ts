import { useState } from 'react';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { parseJson } from '../../core/lib/parseJson';
import type { Navigation } from '../../core/Navigation';
import { showSnackbar } from '../../core/notices';
import type { AjaxFailure } from '../../core/requests/AjaxCaller';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { showFailureBriefly } from '../../core/showFailure';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SNACKBAR_DURATION } from '../../core/theme/constants';
import type { ModuleBatch } from '../../models/classroom/ModuleBatch';
import { enrollToWorkflowEntity, getEntityTypeText } from '../../models/module/approvalWorkflow';
import type { Module } from '../../models/module/Module';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import {
  type EnrollableReportee,
  enrollReporteeToClassRoomModule,
  enrollReporteeToModule,
  unEnrollLearner,
} from '../ReporteeEnrollmentAPIHelper';

const BATCH_CAPACITY_FULL = 'BATCH_CAPACITY_FULL';

function showEnrolmentFailure(failure: Partial<AjaxFailure> | undefined) {
  const { module, common } = CurrentLanguage.Language;
  if (parseJson(failure?.responseText)?.errorCode === BATCH_CAPACITY_FULL) {
    AppAlert.show({ message: fillTerms(module.capacityFullWarn) });
  } else showFailureBriefly(common.alert.somethingWentWrong);
}

interface EnrolmentOptions {
  moduleData: Module;
  batch?: ModuleBatch;
  navigation: Navigation;
}

/** Enrols reportees in a module or batch, or removes them, one at a time. A success closes the screen. */
export function useReporteeEnrolment({ moduleData, batch, navigation }: EnrolmentOptions) {
  const { moduleId, moduleType } = moduleData;
  const batchId = batch?.batchId;
  const [busyUserId, setBusyUserId] = useState<number | string | null>(null);

  /** Resolves with whether anything has changed, as `work` does. */
  const run = async ({ userId }: EnrollableReportee, work: () => Promise<boolean>) => {
    setBusyUserId(userId);
    try {
      const hasChanged = await work();
      if (hasChanged) {
        fireRefreshEvents('changedSeats');
        closeOwnScreen(navigation);
      }
      return hasChanged;
    } catch (failure) {
      showEnrolmentFailure(failure as Partial<AjaxFailure> | undefined);
      // Somebody else may have taken the last seat, or only the reply was lost.
      fireRefreshEvents('changedSeats');
      return false;
    } finally {
      setBusyUserId(null);
    }
  };
  const showBatchChange = ({ userFirstName, userName }: EnrollableReportee, text: string) => {
    showSnackbar({
      text: `${userFirstName || userName || ''} ${fillTerms(text)}`,
      duration: SNACKBAR_DURATION,
      backgroundColor: CurrentTheme.Theme.SUCCESS,
    });
  };

  /** False if the enrolment needs an approval: that has then been requested, and an alert says so. */
  const mayEnroll = async (userId: number) => {
    const entityType = getEntityTypeText(moduleType);
    if (!entityType || !ApplicationSettingsHelper.isApprovalWorkflowEnabled) return true;
    const { batchName } = batch ?? {};
    const decision = await enrollToWorkflowEntity({ ...moduleData, batchId, batchName, entityType }, userId);
    if (!decision.shouldEnroll) {
      AppAlert.show({
        message: decision.alertMessage,
        positiveText: CurrentLanguage.Language.common.okay,
      });
    }
    return decision.shouldEnroll;
  };

  return {
    busyUserId,
    enroll: (reportee: EnrollableReportee) =>
      run(reportee, async () => {
        const userId = Number(reportee.userId);
        if (!(await mayEnroll(userId))) return false;
        if (batchId) {
          await enrollReporteeToClassRoomModule(moduleId, batchId, userId);
          showBatchChange(reportee, CurrentLanguage.Language.module.enrollSuccess);
        } else await enrollReporteeToModule(moduleId, userId);
        return true;
      }),
    unEnroll: (reportee: EnrollableReportee) =>
      run(reportee, async () => {
        await unEnrollLearner(moduleId, batchId ?? 0, reportee.userId);
        showBatchChange(reportee, CurrentLanguage.Language.module.unEnrollSuccess);
        return true;
      }),
  };
}
