// Says which services a build or a server talks to, so that a misspelt or missing root is noticed.
import type { Plugin } from 'vite'

/** The settings with the services' roots. */
export const roots = { VITE_MAIN_SERVICE: 'Main service ', VITE_PROCEEDS_SERVICE: 'Payment codes' }

export const servicesOf = (env: Record<string, string | undefined>) =>
  Object.entries(roots)
    .map(([name, service]) => `${service}  ${env[name] ? `${env[name]}  REAL, by ${name}` : 'the sandbox'}`)
    .join('\n')

export const nameServices: Plugin = {
  name: 'name-services',
  configResolved({ env }) {
    for (const name of Object.keys(roots))
      if (env[name] && !env[name].endsWith('/')) throw new Error(`${name} must end in "/"`)
  },
  // Below the long list of files.
  closeBundle() {
    const { command, env, logger } = this.environment.config
    if (command === 'build') logger.info(servicesOf(env))
  },
}
