import { sessionHeaders } from '../requests/sessionHeaders';

interface TelemetryContext {
  flowId: string;
  uiApp: string;
  screenName: string;
  telemetrySessionId: string;
}

const context: TelemetryContext = { flowId: '', uiApp: '', screenName: '', telemetrySessionId: '' };
const FIELDS = Object.keys(context) as (keyof TelemetryContext)[];

/** Screen names can be in any language, but a header with such letters makes the request fail. */
const asHeader = (text: string) => text.replace(/[^ -~]+/g, encodeURIComponent);

/** Request headers by which the back end can match its traces to the app's. */
export const TelemetryHeaderHelper = {
  setTelemetryContext(changes: { [Field in keyof TelemetryContext]?: string | null } = {}): void {
    for (const field of FIELDS) {
      const value = changes[field];
      if (value !== undefined) context[field] = value ?? '';
    }
    TelemetryHeaderHelper.applyToHttpClient();
  },

  applyToHttpClient(): void {
    Object.assign(sessionHeaders, {
      'x-korval-flow-id': context.flowId,
      'x-korval-ui-app': context.uiApp,
      'x-korval-screen-name': asHeader(context.screenName),
      'x-korval-telemetry-session-id': context.telemetrySessionId,
    });
  },

  getContext: (): TelemetryContext => ({ ...context }),
};
