declare module '@/core/navigation/routes' {
  interface RouteParams {
    RQScanner: {
      title?: string;
      /** Hint below the window for the code. */
      bottomDesc?: string;
      /** Called with the text of the first code that is read. The page closes then. */
      onResult?: (text: string) => void;
    };
    YoutubePlayer: {
      id: string;
      title?: string;
      height?: number;
      width?: number;
      /** Height as a part of the screen. `heightPer` and `widthPer` count before the sizes in points. */
      heightPer?: number;
      widthPer?: number;
    };
  }
}

export {};
