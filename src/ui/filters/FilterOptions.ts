import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { Module } from '../../models/module/Module';
import type { FilterCategoryOption } from './FilterCategory';

/** An option that covers days counted from today: forward for due dates, backward for enrolment dates. */
export interface DayRangeOption extends FilterCategoryOption {
  value: number;
  startDate: number;
  endDate: number;
}

const option = (label: string, value: number): FilterCategoryOption => ({ label, value, isSelected: false });

const days = (label: string, value: number, startDate: number, endDate: number): DayRangeOption => ({
  ...option(label, value),
  value,
  startDate,
  endDate,
});

/** The fixed option lists. Each call makes a new one in the current language. */
export const FilterOptions = {
  DUE_DATE_OPTIONS(): DayRangeOption[] {
    const { filter } = CurrentLanguage.Language;
    return [
      days(filter.overdue, -70000, -70000, 0),
      days(filter.allDueDates, 70000, 0, 70000),
      days(filter.dueToday, 0, 0, 0),
      days(filter.dueTomorrow, 1, 1, 1),
      days(filter.dueIn2Days, 2, 2, 2),
      days(filter.dueInOneWeek, 7, 0, 7),
      days(filter.dueInOneMonth, 30, 0, 30),
      days(filter.dueAfterOneMonth, 69970, 30, 69970),
    ];
  },

  ENROLLMENT_DATE_OPTIONS(): DayRangeOption[] {
    const { filter } = CurrentLanguage.Language;
    return [
      days(filter.enrolledToday, 0, 0, 0),
      days(filter.enrolledYesterday, 1, 1, 1),
      days(filter.enrolledTwoDaysBack, 2, 2, 2),
      days(filter.enrolledWithinOneWeek, 7, 0, 7),
      days(filter.enrolledWithinOneMonth, 30, 0, 30),
      days(filter.enrolledMoreThanOneMonth, -30, 30, 7000),
    ];
  },

  MODULE_STATUS_OPTIONS(): FilterCategoryOption[] {
    const { filter, common } = CurrentLanguage.Language;
    return [
      option(filter.inProgressText, Module.Status.STARTED_BUT_NOT_COMPLETED),
      option(common.completedText, Module.Status.COMPLETED),
      option(filter.notStarted, Module.Status.NOT_STARTED),
      option(fillTerms(filter.lockedModules), Module.Status.LOCKED),
    ];
  },

  STATUS_OPTIONS(): FilterCategoryOption[] {
    const { filter } = CurrentLanguage.Language;
    return [
      option(filter.inProgressText, Module.Status.STARTED_BUT_NOT_COMPLETED),
      option(filter.notStarted, Module.Status.NOT_STARTED),
    ];
  },

  ARTEFACT_STATUS_OPTIONS(): FilterCategoryOption[] {
    const { filter, common } = CurrentLanguage.Language;
    return [
      option(common.completedText, Module.Status.COMPLETED),
      option(filter.inProgressText, Module.Status.STARTED_BUT_NOT_COMPLETED),
    ];
  },

  ARTEFACT_STATUS(): FilterCategoryOption[] {
    const { filter, common } = CurrentLanguage.Language;
    return [
      option(common.completedText, Module.ArtefactsStatus.COMPLETED),
      option(filter.notStartedText, Module.ArtefactsStatus.NOT_COMPLETED),
    ];
  },
};
