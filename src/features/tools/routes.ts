declare module '@/core/navigation/routes' {
  interface RouteParams {
    RQScanner: {
      title?: string;
      /** A hint under the scan window. */
      bottomDesc?: string;
      /** Gets the text of the first code that is read; then the page closes. */
      onResult?: (text: string) => void;
    };
    YoutubePlayer: {
      id: string;
      title?: string;
      height?: number;
      width?: number;
      /** Shares of the screen; they win over the sizes in points. */
      heightPer?: number;
      widthPer?: number;
    };
  }
}

export {};
