import { AppHelper } from '../core/AppHelper';
import { httpClient } from '../core/requests/httpClient';
import { ApplicationInsightsHelper } from '../core/telemetry/ApplicationInsightsHelper';
import { TelemetryHeaderHelper } from '../core/telemetry/TelemetryHeaderHelper';
import type { SignInAnswer } from './types';

/** Servers recognise the app's requests by this header. */
export function identifyApp() {
  httpClient.defaults.headers['User-Agent'] = 'KorvalApp';
}

const firstOf = (answer: SignInAnswer, ...names: (keyof SignInAnswer)[]) =>
  names.map((name) => answer[name]).find((value) => value !== undefined && value !== null && value !== '');

/** From here on requests carry the person's session. */
export function startSession({ accessToken }: SignInAnswer) {
  AppHelper.storeUserToken(accessToken ?? '');
  identifyApp();
}

/** Sends telemetry with the connection, region and session that the server names. */
export function startTelemetry(answer: SignInAnswer) {
  const connectionString = firstOf(answer, 'telemetryConnectionString', 'telemetry_connection_string');
  if (connectionString) ApplicationInsightsHelper.loadAppInsights({ connectionString });
  const region = firstOf(answer, 'deploymentRegion', 'deployment_region');
  if (region) ApplicationInsightsHelper.setDeploymentRegion(region);
  const sessionId = firstOf(
    answer,
    'userIdentity',
    'telemetrySessionId',
    'telemetry_session_id',
    'sessionTelemetryId',
  );
  if (sessionId) TelemetryHeaderHelper.setTelemetryContext({ telemetrySessionId: String(sessionId) });
  else TelemetryHeaderHelper.applyToHttpClient();
}
