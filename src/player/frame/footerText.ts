import { CurrentLanguage } from '../../core/languages/CurrentLanguage';

/** Texts that replace the footer's own; shaped like a part of the language table. */
interface FooterLabels {
  activity?: { markAsComplete?: string; updatedNextActivity?: string };
}

export interface FooterTextOptions {
  /** Counts from 0. */
  currentActivityIndex?: number;
  totalNoOfActivities?: number;
  /** The button leads back to the module's list instead of the next activity. */
  isGoBackToListing: boolean;
  /** Whether the activity is complete. */
  completedFooter?: boolean;
  updatedFooterLabel?: FooterLabels | null;
}

/** The text of the footer's button, and whether it leads to the next activity. */
export function footerText(options: FooterTextOptions): { text: string; leadsOn: boolean } {
  const { currentActivityIndex: index = 0, totalNoOfActivities: total = 0, updatedFooterLabel } = options;
  const { activity } = CurrentLanguage.Language;
  const own = updatedFooterLabel?.activity;
  const staysHere = (text: string) => ({ text, leadsOn: false });

  if (options.completedFooter) return staysHere(activity.goBackToListing);
  if (index === total - 1) return staysHere(own?.markAsComplete || activity.goBackToListingFromLastActivity);
  if (options.isGoBackToListing) return staysHere(own?.markAsComplete || activity.goBackToListing);
  return {
    text: `${own?.updatedNextActivity || activity.nextActivity} (${index + 2}/${total})`,
    leadsOn: true,
  };
}
