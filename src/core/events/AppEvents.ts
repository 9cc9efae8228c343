import { buildSettings } from '../../platform/buildSettings';
import type { EventName, Events } from './events';

type Handler<Name extends EventName> = (...data: Events[Name]) => void;
interface Binding {
  handler: (...data: any[]) => void;
  context?: unknown;
}

/** Throws a listener's failure in development, where it should be seen; otherwise, logs it. */
function report(name: EventName, error: unknown) {
  if (buildSettings.IS_DEV_MODE === 'true') {
    setTimeout(() => {
      throw error;
    });
    return;
  }
  import('../telemetry/LogHelper')
    .then(({ LogHelper }) =>
      LogHelper.logError({ componentName: 'AppEvents', error, params: { event: name } }),
    )
    .catch(() => undefined);
}

class EventBus {
  private bindings = new Map<EventName, Binding[]>();

  bind<Name extends EventName>(name: Name, handler: Handler<Name>, context?: unknown) {
    this.bindings.set(name, [...(this.bindings.get(name) ?? []), { handler, context }]);
  }

  unbind<Name extends EventName>(name: Name, handler: Handler<Name>, context?: unknown) {
    const isOther = (binding: Binding) =>
      binding.handler !== handler || (context !== undefined && binding.context !== context);
    this.bindings.set(name, (this.bindings.get(name) ?? []).filter(isOther));
  }

  /** When one listener fails, the others are still called. */
  fire<Name extends EventName>(name: Name, ...data: Events[Name]) {
    for (const { handler, context } of this.bindings.get(name) ?? []) {
      try {
        handler.apply(context, data);
      } catch (error) {
        report(name, error);
      }
    }
  }
}

export const AppEvents = new EventBus();
