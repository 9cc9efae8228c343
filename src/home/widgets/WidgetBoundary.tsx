import { Component, type ReactNode } from 'react';
import { LogHelper } from '../../core/telemetry/LogHelper';

interface WidgetBoundaryProps {
  widgetKey: string;
  children: ReactNode;
}

/** If a widget fails to render, its place stays empty and the other widgets stay. */
export class WidgetBoundary extends Component<WidgetBoundaryProps, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: unknown) {
    LogHelper.logError({ componentName: `Dashboard ${this.props.widgetKey}`, error }).catch(() => undefined);
  }

  override render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}
