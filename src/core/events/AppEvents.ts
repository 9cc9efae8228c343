import type { EventName, Events } from './events';

type Handler<Name extends EventName> = (...data: Events[Name]) => void;
interface Binding {
  handler: (...data: any[]) => void;
  context?: unknown;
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

  /** One broken listener keeps nothing from the others; its error is thrown on its own afterwards. */
  fire<Name extends EventName>(name: Name, ...data: Events[Name]) {
    for (const { handler, context } of this.bindings.get(name) ?? []) {
      try {
        handler.apply(context, data);
      } catch (error) {
        setTimeout(() => {
          throw error;
        });
      }
    }
  }
}

export const AppEvents = new EventBus();
