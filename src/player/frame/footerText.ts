import { CurrentLanguage } from '../../core/languages/CurrentLanguage';

/** The part of a language table that replaces the footer's own texts. */
interface FooterLabels {
  activity?: { markAsComplete?: string; updatedNextActivity?: string };
}

export interface FooterTextOptions {
  /** From 0. */
  currentActivityIndex?: number;
  totalNoOfActivities?: number;
  /** The button leads to the list in place of the next activity. */
  isGoBackToListing: boolean;
  /** The activity is complete. */
  completedFooter?: boolean;
  updatedFooterLabel?: FooterLabels | null;
}

/** What the footer's button says, and whether it leads on to the next activity. */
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
