/** What kind of error a "crashlytics:report" event carries. */
export const KorvalErrorTypes = { AJAXCALLER: 'AjaxCaller', ONPRESS: 'OnPress', DEFAULT: 'Default' } as const;

export interface ErrorReport {
  error: any;
  type?: (typeof KorvalErrorTypes)[keyof typeof KorvalErrorTypes];
  params?: Record<string, unknown>;
}
