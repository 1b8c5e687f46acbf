/** Phones hand links to the maker's domain to the app. The domain has to list the app, too, and phones check that. */
module.exports = (config) => {
  const host = process.env.EXPO_PUBLIC_UNIVERSAL_LINK_HOST;
  if (!host) return config;
  const links = {
    action: "VIEW",
    category: ["BROWSABLE", "DEFAULT"],
    data: [{ scheme: "https", host }],
    autoVerify: true,
  };
  return {
    ...config,
    android: { ...config.android, intentFilters: [links] },
    ios: { ...config.ios, associatedDomains: [`applinks:${host}`] },
  };
};
