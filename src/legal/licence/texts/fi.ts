/*
 * Supplies the Finnish end-user licence agreement as plain data: an ordered array of paragraphs,
 * each itself an array of pieces. Most paragraphs hold one string, while those that mention a web
 * or mail address are split so that a value from the shared links object sits between two strings.
 * Nothing is computed here beyond reading those link values when the module loads, so a changed
 * address reaches the text without touching the translation. Order carries meaning, because clause
 * numbers are typed into the strings and other clauses refer to them.
 */
import { links, type Wording } from '../../wording';

/**
 * Entry 0 is an empty paragraph, so the title sits at index 1 and clause 1 at index 3; an index is
 * not a clause number. Clause numbers are literal text, so inserting a clause after 22 would turn
 * 23 into 24 and require edits in clauses 2 and 22, which cite 23, in the opening notice, which
 * cites 37, in clauses 35 and 39, and in the survival list before clause 19. Strings next to a
 * link carry their own spaces and punctuation: clause 3 ends its first piece with a space and
 * starts the next with a full stop.
 */
export const fi: Wording = [
  [],
  ['LOPPUKÄYTTÄJÄN KÄYTTÖOIKEUSSOPIMUS'],
  [
    'ILMOITUS RIITOJEN RATKAISEMISESTA. Tämä on sopimus sinun ja laitteessasi sekä sen pakkauksessa valmistajaksi nimetyn yrityksen (”me”) välillä. Jos olemme eri mieltä, sovelletaan kohtaa 37: etsimme ensin ratkaisun yhdessä, ja vasta sen jälkeen asian voi ratkaista tuomioistuin. Lue kohta huolellisesti ennen kuin hyväksyt sopimuksen.',
  ],
  [
    '1. SOPIMUKSEN KOHDE. Tämä sopimus koskee tätä sovellusta, tallennuslaitteessasi toimivaa ohjelmistoa, ne yhdistäviä verkkopalveluja sekä kaikkia niihin toimittamiamme päivityksiä ja ohjeita. Kutsumme niitä yhdessä nimellä ”Ohjelmisto”. ”Laite” tarkoittaa valmistamaamme tallennuslaitetta, jota käytät Ohjelmiston kanssa. ”Sisältö” tarkoittaa kuvia, videoita, asiakirjoja ja muita tiedostoja, joita sinä tai kutsumasi henkilöt säilytätte Laitteessa tai lähetätte Ohjelmiston kautta. Ohjelmistoon myönnetään sinulle käyttöoikeus, sitä ei myydä. Itse Laitteella on oma rajoitettu takuunsa.',
  ],
  [
    'NAPAUTTAMALLA ”HYVÄKSYN” TAI ASENTAMALLA OHJELMISTON TAI KÄYTTÄMÄLLÄ SITÄ HYVÄKSYT TÄMÄN SOPIMUKSEN. VAHVISTAT MYÖS LUKENEESI TIETOSUOJASELOSTEEMME OSOITTEESSA ',
    links.privacyInCapitals,
    ' JA NOUDATTAVASI HYVÄKSYTTÄVÄN KÄYTÖN SÄÄNTÖJÄMME, JOTKA OVAT OSOITTEESSA ',
    links.conductInCapitals,
    '.',
  ],
  [
    'JOS ET HYVÄKSY TÄTÄ SOPIMUSTA, ÄLÄ ASENNA TAI KÄYTÄ OHJELMISTOA. VOIT TÄLLÖIN PALAUTTAA LAITTEEN LIIKKEESEEN, JOSTA OSTIT SEN, LIIKKEEN PALAUTUSEHTOJEN JA OSTOOSI SOVELLETTAVAN LAIN MUKAISESTI.',
  ],
  [
    'Voit hyväksyä tämän sopimuksen vain, jos olet asuinpaikkasi lain mukaan riittävän vanha tekemään sitovan sopimuksen. Muussa tapauksessa vanhemman tai huoltajan on luettava ja hyväksyttävä se puolestasi. Jos käytät Ohjelmistoa yrityksen tai muun organisaation lukuun, hyväksyt sopimuksen sen puolesta ja vahvistat, että sinulla on siihen oikeus; ”sinä” tarkoittaa tällöin myös kyseistä organisaatiota.',
  ],
  [
    '2. KÄYTTÖOIKEUTESI. Niin kauan kuin noudatat tätä sopimusta, saat asentaa Ohjelmiston omistamiisi tai hallitsemiisi puhelimiin, tabletteihin ja tietokoneisiin sekä Laitteeseesi ja käyttää sitä niissä Sisältösi tallentamiseen, katseluun, jakamiseen ja suojaamiseen. Tämä oikeus on henkilökohtainen, maksuton ja ei-yksinomainen, ja se voidaan peruuttaa vain kohdassa 23 kuvatulla tavalla. Saat tehdä asennettavasta Ohjelmistosta yhden varmuuskopion. Pidätämme kaikki oikeudet, joita tässä sopimuksessa ei nimenomaisesti anneta sinulle.',
  ],
  [
    '3. TIETOSUOJA. Toimiakseen Ohjelmisto tarvitsee joitakin tietoja sinusta, Laitteestasi ja niiden käytöstä. Tietosuojaselosteessamme kerrotaan, mitä keräämme, miksi tarvitsemme tietoja, kuinka kauan säilytämme niitä ja mitä valintoja voit tehdä. Voit lukea sen osoitteessa ',
    links.privacy,
    '. Sisältösi pysyy Laitteessasi. Emme katso sitä, paitsi jos pyydät sitä esimerkiksi tukipyynnön yhteydessä tai jos laki velvoittaa meidät siihen.',
  ],
  [
    '4. HYVÄKSYTTÄVÄ KÄYTTÖ. Vastaat siitä, mitä sinä ja kutsumasi henkilöt teette Ohjelmistolla. Sitoudut noudattamaan hyväksyttävän käytön sääntöjämme, jotka ovat osa tätä sopimusta ja luettavissa osoitteessa ',
    links.conduct,
    '. Älä etenkään käytä Ohjelmistoa lain rikkomiseen, muiden vahingoittamiseen tai häirintään, haittaohjelmien levittämiseen tai sellaisen aineiston tallentamiseen tai jakamiseen, johon sinulla ei ole oikeutta.',
  ],
  [
    '5. PÄIVITYKSET. Voimme toimittaa päivityksiä, jotka korjaavat vikoja, paikkaavat tietoturva-aukkoja tai lisäävät, muuttavat tai poistavat ominaisuuksia. Laitteesi suojaamiseksi Ohjelmisto voi etsiä ja asentaa päivityksiä kysymättä sinulta joka kerta; jos voit valita ajankohdan Laitteesi asetuksissa, valintaasi noudatetaan. Jotkin ominaisuudet eivät ehkä toimi ennen päivityksen asentamista. Päivitykset ovat osa Ohjelmistoa, ja tämä sopimus koskee myös niitä, ellei niillä ole omia ehtoja.',
  ],
  [
    '6. TIETOTURVA. Pyrimme suojaamaan Ohjelmiston hyökkäyksiltä, mutta mikään verkkoon liitetty tuote ei ole täysin riskitön. Tee oma osasi: valitse vahva salasana, jota et käytä muualla, pidä se salassa, asenna päivitykset viipymättä ja poista henkilöt ja puhelimet, joilla ei enää pidä olla pääsyä. Ilmoita meille heti, jos epäilet jonkun käyttäneen tiliäsi ilman lupaasi.',
  ],
  [
    'Jos löydät Ohjelmistosta haavoittuvuuden, ilmoita siitä meille ennen kuin kerrot muille, jotta voimme suojata kaikkia käyttäjiä. Kirjoita osoitteeseen ',
    links.securityMailInCapitals,
    ' tai noudata ohjeita osoitteessa ',
    links.security,
    '. Emme ryhdy oikeustoimiin ketään vastaan, joka etsii haavoittuvuuksia vilpittömässä mielessä, ei kajoa muiden tietoihin ja antaa meille kohtuullisen ajan vastata.',
  ],
  [
    '7. TILISI. Useimmat ominaisuudet edellyttävät tiliä. Sitoudut antamaan oikeat tiedot, pitämään ne ajan tasalla ja olemaan jakamatta salasanaasi. Laitteen ensimmäisenä käyttöön ottavasta tulee sen omistaja, joka voi kutsua, hyväksyä ja poistaa muita. Vastaat kaikesta, mitä tililläsi tehdään, ellet ole ilmoittanut meille sen väärinkäytöstä tai väärinkäyttö johdu meistä.',
  ],
  [
    '8. SISÄLTÖSI. Sisältösi kuuluu sinulle tai sille, joka on antanut sinulle luvan käyttää sitä. Emme vaadi siihen omistusoikeutta. Annat meille luvan siirtää, muuntaa ja näyttää Sisältöäsi vain siltä osin kuin käyttämäsi ominaisuudet sitä edellyttävät, esimerkiksi pienen esikatselukuvan luomiseksi, tiedoston lähettämiseksi puhelimeesi tai jakamasi linkin avaamiseksi. Lupa päättyy, kun Sisältö poistetaan tai ominaisuus poistetaan käytöstä.',
  ],
  [
    '9. JAKAMINEN. Sinä päätät, kuka saa nähdä Sisältösi. Jokainen jakolinkin saanut voi mahdollisesti avata sen ja välittää sen eteenpäin, kunnes poistat linkin. Se, joka on jo tallentanut kopion, säilyttää sen myös lopetettuasi jakamisen. Ennen kuin jaat kuvia muista ihmisistä, varmista heidän suostumuksensa.',
  ],
  [
    '10. KIELLETYT TOIMET. Ellei laki anna sinulle oikeutta, jota tällä sopimuksella ei voida poistaa, et saa (a) kopioida, myydä, vuokrata, lainata tai alilisensoida Ohjelmistoa; (b) muuttaa sitä tai tehdä siitä johdannaisteoksia; (c) purkaa tai takaisinkääntää sitä tai muutoin yrittää selvittää sen lähdekoodia; (d) kiertää sen suojauksia tai teknisiä rajoituksia; (e) poistaa tekijänoikeus- tai tavaramerkki-ilmoituksia; tai (f) käyttää sitä kilpailevan tuotteen kehittämiseen.',
  ],
  [
    '11. AVOIMEN LÄHDEKOODIN OHJELMISTOT. Jotkin Ohjelmiston osat ovat muiden avoimen lähdekoodin lisensseillä tarjoamia. Näihin osiin sovelletaan tämän sopimuksen sijasta avoimen lähdekoodin lisenssiä siltä osin kuin ne poikkeavat toisistaan. Ilmoitukset sekä ohjeet lähdekoodin saamiseen silloin, kun sinulla on siihen oikeus, löydät tämän sovelluksen asetuksista ja Laitteesi ohjeista.',
  ],
  [
    '12. MUIDEN PALVELUT JA SOVELLUKSET. Ohjelmisto voi toimia sellaisten palvelujen, sovellusten ja laitteiden kanssa, joita me emme tee, kuten pilvipalvelun, josta tuot tiedostoja, tai television, jossa toistat videon. Niistä vastaavat niiden tekijät, ja niiden käyttöön sovelletaan niiden omia ehtoja ja tietosuojasääntöjä. Ne voivat muuttua tai lakata, jolloin myös niistä riippuvat ominaisuudet voivat muuttua tai lakata.',
  ],
  [
    '13. SÄILYTÄ TOINEN KOPIO. Mikä tahansa tallennuslaite voi rikkoutua, kadota tai vaurioitua. Laite, jossa on Sisältösi ainoa kopio, ei ole varmuuskopio. Säilytä kaikesta sinulle tärkeästä vähintään yksi kopio muualla. Ennen kuin nollaat, korjautat, palautat tai luovutat Laitteen, kopioi säilytettävä Sisältö ja tyhjennä sitten Laite.',
  ],
  [
    '14. ETÄKÄYTTÖ. Jotta pääset Laitteeseesi kodin ulkopuolelta, Ohjelmisto voi välittää tietoja palvelimiemme kautta tai avata yhteyden reitittimesi läpi. Etäkäyttö riippuu internetyhteydestäsi, verkkosi asetuksista ja palveluista, joita emme hallitse. Se voi ajoittain olla hidas tai poissa käytöstä.',
  ],
  [
    '15. VERKKOPALVELUJEN MUUTOKSET. Voimme muuttaa, rajoittaa tai lopettaa verkkopalveluja tai niiden osia esimerkiksi tekniikan tai lain muuttumisen vuoksi, väärinkäytön estämiseksi tai siksi, että Laitteen tuki on päättynyt. Jos muutos poistaa Laitteesi keskeisen toiminnon, ilmoitamme siitä mahdollisuuksien mukaan hyvissä ajoin, jotta voit ottaa Sisältösi talteen. Laitteessasi oleva Sisältö pysyy siinä, ja pääset siihen kotiverkossasi niin kauan kuin Laite ja sen ohjelmisto sen mahdollistavat.',
  ],
  [
    '16. KUSTANNUKSET. Ohjelmisto on maksuton, ellemme selvästi toisin ilmoita ennen kuin tilaat jotakin. Internet- tai matkapuhelinoperaattorisi voi veloittaa Ohjelmiston lähettämästä ja vastaanottamasta datasta. Voit rajata varmuuskopioinnin Wi-Fi-yhteyteen sovelluksen asetuksissa.',
  ],
  [
    '17. OMISTUSOIKEUS. Ohjelmisto, sen ulkoasu sekä nimemme, logomme ja tavaramerkkimme kuuluvat meille tai lisenssinantajillemme, ja laki suojaa niitä. Tämä sopimus ei anna sinulle oikeutta käyttää nimiämme, logojamme tai tavaramerkkejämme.',
  ],
  [
    '18. IDEASI. Kuulemme mielellämme mielipiteesi. Jos lähetät meille ehdotuksen, voimme käyttää sitä vapaasti, korvauksetta ja ilman salassapitovelvollisuutta. Älä lähetä meille ideoita, jotka haluat pitää itselläsi.',
  ],
  ['Kohdat 10, 17–21, 24 ja 36–40 jäävät voimaan tämän sopimuksen päätyttyä.'],
  ['19. MITÄ EMME LUPAA'],
  [
    'a. OHJELMISTO TARJOTAAN ”SELLAISENA KUIN SE ON” JA ”SITEN KUIN SE ON SAATAVILLA”. TÄSSÄ SOPIMUKSESSA NIMENOMAISESTI LUVATUN LISÄKSI ME JA TOIMITTAJAMME EMME ANNA MINKÄÄNLAISIA NIMENOMAISIA, OLETETTUJA TAI LAKISÄÄTEISIÄ TAKUITA.',
  ],
  [
    'b. EMME ETENKÄÄN ANNA OLETETTUA TAKUUTA MYYNTIKELPOISUUDESTA, TYYDYTTÄVÄSTÄ LAADUSTA, SOPIVUUDESTA TIETTYYN TARKOITUKSEEN, OMISTUSOIKEUDESTA TAI OIKEUKSIEN LOUKKAAMATTOMUUDESTA.',
  ],
  [
    'c. EMME LUPAA, ETTÄ OHJELMISTO ON AINA KÄYTETTÄVISSÄ, ETTÄ SE ON VIRHEETÖN, ETTÄ JOKAINEN VIKA KORJATAAN TAI ETTEI SISÄLTÖ VOI KOSKAAN KADOTA TAI VAURIOITUA.',
  ],
  [
    'd. MIKÄÄN, MITÄ ME, TYÖNTEKIJÄMME TAI JÄLLEENMYYJÄMME SANOMME TAI KIRJOITAMME, EI MUODOSTA TAKUUTA, ELLEMME NIMENOMAISESTI VAHVISTA SITÄ TAKUUKSI KIRJALLISESTI.',
  ],
  [
    'e. Nämä rajoitukset eivät vaikuta Laitteesi rajoitettuun takuuseen eivätkä lakisääteiseen virhevastuuseen, johon voit sen ostajana vedota.',
  ],
  ['20. VASTUUMME RAJOITUKSET'],
  [
    'a. ME JA TOIMITTAJAMME EMME VASTAA EPÄSUORISTA, SATUNNAISISTA, ERITYISISTÄ TAI VÄLILLISISTÄ VAHINGOISTA, RANGAISTUSLUONTEISISTA KORVAUKSISTA, MENETETYSTÄ VOITOSTA TAI LIIKETOIMINNASTA, KADONNEESTA TAI VAURIOITUNEESTA SISÄLLÖSTÄ EMMEKÄ SISÄLLÖN PALAUTTAMISEN TAI OHJELMISTON KORVAAMISEN KUSTANNUKSISTA.',
  ],
  [
    'b. KAIKISSA MUISSA TAPAUKSISSA MEIDÄN JA TOIMITTAJIEMME TÄHÄN SOPIMUKSEEN PERUSTUVA KOKONAISVASTUU ON ENINTÄÄN HINTA, JONKA MAKSOIT LAITTEESTA, JONKA KANSSA KÄYTÄT OHJELMISTOA.',
  ],
  [
    'c. NÄITÄ RAJOITUKSIA SOVELLETAAN VAATIMUKSEN OIKEUDELLISESTA PERUSTEESTA RIIPPUMATTA, TUOTTAMUS MUKAAN LUKIEN, JA VAIKKA OLISIMME TIENNEET VAHINGON MAHDOLLISUUDESTA.',
  ],
  [
    'd. Mikään tässä sopimuksessa ei rajoita tai sulje pois vastuutamme tuottamuksestamme aiheutuneesta kuolemasta tai henkilövahingosta, petoksesta, tahallisesti tai törkeällä huolimattomuudella aiheuttamastamme vahingosta tai muusta seikasta, jonka osalta laki ei salli vastuun rajoittamista tai poissulkemista.',
  ],
  [
    '21. MUIDEN VAATIMUKSET. Jos joku esittää meille vaatimuksen siksi, että olet käyttänyt Ohjelmistoa tämän sopimuksen vastaisesti, tai tallentamasi tai jakamasi Sisällön vuoksi, sitoudut korvaamaan meille siitä aiheutuvan vahingon ja kohtuulliset kulut. Jos olet kuluttaja, tämä pätee vain, jos rikkomus on sinun syytäsi. Ilmoitamme sinulle tällaisesta vaatimuksesta viipymättä emmekä sovi sitä kustannuksellasi kysymättä ensin sinulta.',
  ],
  [
    '22. SOPIMUKSEN KESTO. Tämä sopimus tulee voimaan, kun hyväksyt sen, ja jatkuu, kunnes se päätetään kohdassa 23 kuvatulla tavalla. Voit päättää sen milloin tahansa poistamalla Ohjelmiston puhelimistasi, tableteistasi ja tietokoneistasi ja lopettamalla sen käytön Laitteessasi.',
  ],
  [
    '23. MILLOIN VOIMME PÄÄTTÄÄ SOPIMUKSEN. Voimme keskeyttää pääsysi tai päättää tämän sopimuksen, jos rikot sitä vakavasti tai toistuvasti tai jos laki velvoittaa meidät siihen. Ellei ole kiireellistä syytä, kuten vaaraa muille, kerromme sinulle ensin, mikä on vialla, ja annamme kohtuullisen ajan asian korjaamiseen.',
  ],
  [
    '24. PÄÄTTYMISEN SEURAUKSET. Sopimuksen päättyessä oikeutesi käyttää Ohjelmistoa lakkaa, ja sinun on poistettava kaikki sen kopiot. Voimme poistaa tilisi kohtuullisen ajan kuluttua. Tämä ei vaikuta Laitteessasi olevaan Sisältöön; kopioi se ennen kuin lopetat Laitteen käytön.',
  ],
  [
    '25. LAITTEEN LUOVUTTAMINEN. Jos myyt tai lahjoitat Laitteesi, saat luovuttaa siinä toimivan ohjelmiston Laitteen mukana edellyttäen, että poistat Sisältösi, poistat Laitteen tililtäsi, et säilytä kopioita ja uusi omistaja hyväksyy tämän sopimuksen. Tiliäsi ja tämän sovelluksen käyttöoikeutta ei voi luovuttaa.',
  ],
  [
    '26. VIENTI. Useiden maiden lait rajoittavat sitä, minne Ohjelmiston saa toimittaa ja kuka sitä saa käyttää. Sitoudut noudattamaan näitä lakeja ja vahvistat, ettet asu maassa, johon Ohjelmistoa ei saa toimittaa, etkä ole luettelossa henkilöistä, joille sitä ei saa toimittaa.',
  ],
  [
    '27. JULKISYHTEISÖT. Ohjelmisto on kokonaan yksityisin varoin kehitetty kaupallinen tietokoneohjelmisto. Julkisyhteisöt saavat siihen vain ne oikeudet, jotka tämä sopimus antaa kaikille muillekin käyttäjille.',
  ],
  [
    '28. VAARALLISET KÄYTTÖKOHTEET. Ohjelmistoa ei ole suunniteltu tilanteisiin, joissa vika voisi johtaa kuolemaan, loukkaantumiseen tai vakavaan omaisuus- tai ympäristövahinkoon, kuten lääkinnällisiin laitteisiin, ajoneuvojen tai ilma-alusten ohjaukseen tai ydinlaitoksiin. Älä käytä sitä niissä.',
  ],
  [
    '29. ENNAKKOVERSIOT. Voimme tarjota ominaisuuksia, jotka on merkitty testi-, esikatselu- tai beetaversioiksi. Ne eivät ehkä toimi kunnolla, ja ne voivat muuttua tai poistua. Älä käytä niitä Sisältöön, josta sinulla ei ole muuta kopiota.',
  ],
  [
    '30. SOVELLUSKAUPAT. Jos latasit tämän sovelluksen sovelluskaupasta, tämä sopimus on sinun ja meidän välinen, eikä kaupan ylläpitäjä ole sen osapuoli. Ylläpitäjä ei vastaa sovelluksesta eikä ole velvollinen ylläpitämään tai tukemaan sitä. Sinun on noudatettava myös kaupan sääntöjä. Ylläpitäjä voi vedota tähän kohtaan ja panna sen täytäntöön sinua vastaan.',
  ],
  [
    '31. TEKIJÄNOIKEUS. Kunnioita muiden työtä. Jos uskot jonkun loukkaavan tekijänoikeuttasi verkkopalvelujemme avulla, lähetä meille ilmoitus, jossa nimeät teoksen ja paikan, jossa sitä jaetaan, kerrot yhteystietosi ja vahvistat tietojesi olevan oikeita. Voimme estää pääsyn jaettuun aineistoon ja sulkea toistuvasti oikeuksia loukkaavien tilit.',
  ],
  [
    '32. LAPSET. Lapset saavat käyttää Ohjelmistoa vain vanhemman tai huoltajan luvalla ja valvonnassa, ja tämä vastaa siitä, mitä he sillä tekevät. Emme tietoisesti luo tilejä lapsille, jotka eivät lain mukaan vielä ikänsä puolesta voi suostua omien tietojensa käyttöön.',
  ],
  [
    '33. SOPIMUKSEN MUUTOKSET. Voimme muuttaa tätä sopimusta, kun Ohjelmisto tai laki muuttuu. Jos muutoksella on sinulle merkitystä, ilmoitamme siitä sovelluksessa tai sähköpostitse ennen sen voimaantuloa ja pyydämme sinua hyväksymään uuden version. Jos et hyväksy sitä, voit lopettaa Ohjelmiston käytön kohdassa 22 kuvatulla tavalla. Muutosta ei koskaan sovelleta sitä edeltäneisiin tapahtumiin.',
  ],
  [
    '34. YHTEYDENPITO. Voimme lähettää sinulle ilmoituksia sovelluksessa tai tilisi sähköpostiosoitteeseen. Tavoitat meidät tämän sovelluksen ohjesivun kautta tai postitse Laitteesi pakkauksessa ilmoitetusta osoitteesta.',
  ],
  [
    '35. SOPIMUKSEN SIIRTO. Voimme siirtää tämän sopimuksen toiselle yritykselle, joka ottaa Ohjelmiston vastuulleen, kunhan oikeutesi eivät siitä heikkene. Sinä saat siirtää sen vain kohdassa 25 kuvatulla tavalla.',
  ],
  [
    '36. SOVELLETTAVA LAKI. Tähän sopimukseen sovelletaan sen maan lakia, jossa Laitteessasi nimetyllä yrityksellä on rekisteröity kotipaikka, lukuun ottamatta sen lainvalintasääntöjä. Yhdistyneiden kansakuntien yleissopimusta kansainvälistä tavaran kauppaa koskevista sopimuksista ei sovelleta. Jos olet kuluttaja, säilytät myös asuinmaasi pakottavien säännösten antaman suojan.',
  ],
  [
    '37. ERIMIELISYYKSIEN RATKAISEMINEN. Jos jokin menee vikaan, ota ensin yhteyttä meihin: tukemme voi ratkaista useimmat ongelmat nopeasti. Jos emme löydä yhdessä ratkaisua 60 päivän kuluessa siitä, kun olet kirjoittanut meille, kumpi tahansa voi viedä asian tuomioistuimeen. Jos olet kuluttaja, voit nostaa kanteen asuinpaikkasi tuomioistuimessa, ja me voimme nostaa kanteen sinua vastaan vain siellä. Tämä ei vaikuta säännöksiin, joiden nojalla voit kääntyä kuluttajansuoja- tai sovitteluelimen puoleen.',
  ],
  [
    '38. OSITTAINEN PÄTEMÄTTÖMYYS; OIKEUKSISTA LUOPUMINEN. Jos tuomioistuin toteaa tämän sopimuksen osan pätemättömäksi, muut osat pysyvät voimassa. Emme luovu oikeudesta, vaikka emme vetoaisi siihen heti.',
  ],
  [
    '39. KULUTTAJAN OIKEUDET. Kohtia 19 ja 20 sovelletaan vain lain sallimissa rajoissa. Monissa maissa kuluttajilla on oikeuksia, joita ei voi sopimuksella rajoittaa tai sulkea pois, eikä mikään tässä sopimuksessa tee niin. Jos olet kuluttaja, säilytät kaikki oikeudet, jotka asuinpaikkasi laki sinulle antaa.',
  ],
  [
    '40. KOKO SOPIMUS. Tämä sopimus muodostaa yhdessä hyväksyttävän käytön sääntöjen kanssa koko sinun ja meidän välisen Ohjelmistoa koskevan sopimuksen ja korvaa kaikki aiemmat. Jos sopimus on käännetty, sovelletaan sitä kieliversiota, jolla hyväksyit sen, ellei asuinpaikkasi laista muuta johdu.',
  ],
];
