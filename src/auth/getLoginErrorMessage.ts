import { AppHelper } from '../core/AppHelper';
import { AppSwitchDataHelper } from '../core/editions/AppSwitchDataHelper';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { HTTP_STATUS_CODES } from '../core/requests/statusCodes';
import { deviceId } from '../platform/deviceId';
import { unansweredText } from './refusals';
import { SERVICE_AWAY } from './types';

const { INTERNAL_SERVER_ERROR } = HTTP_STATUS_CODES;

type Alerts = typeof CurrentLanguage.Language.loginView.alert;

const keys: Record<number, keyof Alerts> = {
  2: 'loginErrorCode2',
  3: 'loginErrorCode3',
  4: 'loginErrorCode4',
  5: 'loginErrorCode5',
  6: 'loginErrorCode6',
  7: 'loginErrorCode7',
  8: 'loginErrorCode8',
  9: 'loginErrorCode9',
  10: 'loginErrorCode10',
  11: 'loginErrorCode11',
  12: 'loginErrorCode12',
  13: 'loginErrorCode13',
  401: 'loginErrorCode14',
};

function keyOf(failureCode: unknown): keyof Alerts {
  if (failureCode === 1) {
    return AppHelper.isSkaipaithCsr() ? 'loginErrorCode1ForSkaipaithcsr' : 'loginErrorCode1';
  }
  if (failureCode === 21) {
    if (AppHelper.isGaskelABLearning()) return 'loginErrorCode16ForGaskel';
    return AppHelper.isHafirtProd() ? 'loginErrorCode16ForHafirt' : 'loginErrorCode16';
  }
  return (typeof failureCode === 'number' && keys[failureCode]) || 'loginErrorCode15';
}

/** Why a sign-in failed, as the person reads it. */
export function getLoginErrorMessage({
  failureCode = -1,
  failureMessage = '',
}: {
  failureCode?: number | string | null;
  failureMessage?: string;
}): string {
  if (failureMessage !== '') return failureMessage;
  const { alert } = CurrentLanguage.Language.loginView;
  if (failureCode === 'learneronly') return alert.loginRestricted;
  // From 500 on, the code is the status of a server that could not answer.
  if (failureCode === SERVICE_AWAY || Number(failureCode) >= INTERNAL_SERVER_ERROR) return unansweredText();
  return CurrentLanguage.getTemplateString(alert[keyOf(failureCode)], {
    appName: AppSwitchDataHelper.getWhiteLabelAppConfig().APP_NAME,
    deviceUniqueId: deviceId.known,
  });
}
