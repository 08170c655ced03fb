// The ad server, an external service.

/** By `divName`. */
export interface AdDecisions {
  decisions: Record<string, AdDecision | AdDecision[] | null>;
}

export interface AdDecision {
  adId: number;
  flightId: number;
  clickUrl: string;
  impressionUrl: string;
  /** Only the first element is read. */
  contents: { data: AdContent }[];
}

/** A plain image ad has only `imageUrl`. */
export interface AdContent {
  imageUrl?: string;
  ctIconFileURL?: string;
  ctTitle?: string;
  ctSubtitle?: string;
  ctBannerFileURL?: string;
  /** Set for a video ad. */
  ctVideoFile?: string;
  ctDescription?: string;
  ctAdTitle?: string;
  /** "cta1" to "cta10" */
  ctCta?: string;
  ctLabel?: 'coupon' | 'shop' | 'campaign';
  /** Ads are sorted by this, ascending. */
  ctPriority?: number;
}
